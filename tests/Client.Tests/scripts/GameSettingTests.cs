/*
 * Checks how options, account and other records are kept in files below Saves. Init reads them and
 * returns true when there are no usable options of this program version, as at a first start.
 * SaveOption, SaveLoginInfo and SetSavingData write, and a second GameSetting plays the next start
 * of the program. The account lives in the static class Account, so a test has to clear it before
 * it can show that a value came from the disk.
 */
using System.Text;
using ESavingType = GameSetting.ESavingType;

namespace Client.Tests;

public class GameSettingTests : ClientTest
{
    /// <summary>
    /// New for each test and not yet initialised, because several tests first put files in place
    /// for Init to find.
    /// </summary>
    private readonly GameSetting settings = new();

    private static string Saves => Game.Folders.Data + "/Saves";

    [Fact]
    public void TheFirstStartWritesTheOptions()
    {
        Assert.True(settings.Init());
        byte[] file = File.ReadAllBytes(Saves + "/options.bin");
        // The text is stored as UTF-16, two bytes a character. A length of 200 bytes, for example,
        // is written as C8 01: the low seven bits with the top bit set, then the rest. The
        // two-byte form holds from 128 to 16383.
        string text = $$"""{"exe":"{{GameVersion.EXE}}","res":"0","gamespeed":"0","sound":"True","music":"True","quality":"0","language":"CN"}""";
        // The length in bytes, seven bits a byte, then the text itself.
        Assert.Equal([(byte)(text.Length * 2 & 0x7F | 0x80), (byte)(text.Length * 2 >> 7), .. Encoding.Unicode.GetBytes(text)], file);
        // The account's file appears when login data are saved, not at the first start.
        Assert.False(File.Exists(Saves + "/player.bin"));
        Assert.False(new GameSetting().Init());
    }

    [Fact]
    public void OptionsAndRecordsSurviveARestart()
    {
        settings.Init();
        int handlers = 0;
        settings.NoticeSaveOptions += () => handlers++;
        settings.option.mMusicSetting = false;
        settings.option.mQualityLevel = 2;
        settings.option.mLanguage = "CN";
        settings.SaveOption();
        settings.SetSavingData(ESavingType.eGuide, "{\"a\":\"é语\"}", saveDisk: true);
        // With saveDisk false the value stays in memory, so the next start finds it empty and
        // without a record.
        settings.SetSavingData(ESavingType.eBattle, "lost", saveDisk: false);

        var next = new GameSetting();
        Assert.False(next.Init());
        Assert.Equal((false, true, 2, "CN"), (next.option.mMusicSetting, next.option.mSoundSetting, next.option.mQualityLevel, next.option.mLanguage));
        Assert.Equal(("{\"a\":\"é语\"}", ""), (next.GetSavingData(ESavingType.eGuide), next.GetSavingData(ESavingType.eBattle)));
        Assert.Equal((true, false, false), (next.HasRecord(ESavingType.eGuide), next.HasRecord(ESavingType.eBattle), next.HasRecord(ESavingType.eCount)));
        // Subscribed after Init, the handler hears SaveOption and neither of the SetSavingData
        // calls.
        Assert.Equal(1, handlers);
    }

    [Fact]
    public void WhatNobodySavedIsMissingAfterAllIsSaved()
    {
        settings.Init();
        Constants.ENABLE_FAKE_DATA = true;
        settings.SaveAll();
        var next = new GameSetting();
        next.Init();
        // SaveAll writes no file for a record that was never set, so HasRecord can still tell the
        // two apart.
        Assert.Equal((true, false), (next.HasRecord(ESavingType.eOptions), next.HasRecord(ESavingType.eGuide)));
    }

    [Fact]
    public void AnUpdateOfTheProgramForgetsOnlyTheVersions()
    {
        SaveFile.Write(Saves + "/options.bin", """{"exe":"0.17","res":"105","sound":"false","language":"CN"}""");
        Assert.True(settings.Init());
        GameSetting.OptionData option = settings.option;
        // The older program version makes Init return true and sets the resource version back to
        // "0". The player's choices stay, even "false" in lower case, and what the file lacks gets
        // its default.
        Assert.Equal((GameVersion.EXE, "0", false, true, "CN"), (option.mExeVersion, option.mResVersion, option.mSoundSetting, option.mMusicSetting, option.mLanguage));
        Assert.Equal(GameSetting.DefaultQualityLevel, option.mQualityLevel);
    }

    /// <summary>Showing it took seconds and a gigabyte, at each start.</summary>
    [Fact]
    public void AnEndlessVersionIsForgotten()
    {
        settings.Init();
        settings.option.mResVersion = new string('9', 900_000);
        settings.SaveOption();
        var next = new GameSetting();
        next.Init();
        // The overlong version comes back as null, not as "0".
        Assert.Null(next.option.mResVersion);
    }

    [Theory]
    [InlineData("")]
    [InlineData("C801")] // a length, and nothing behind it
    [InlineData("FFFFFFFFFF")]
    [InlineData("047B007B00")] // "{{"
    [InlineData("18 7B00 2200 5C00 7500 6400 3800 3000 3000 2200 3A00 3100 7D00")] // {"\ud800":1}
    [InlineData("0231 00")] // a number in place of an object
    public void ADamagedFileCountsAsMissing(string bytes)
    {
        // Both files get the same bytes. Among the cases are an empty file, a length without text,
        // five bytes that all announce another one, and broken JSON.
        Directory.CreateDirectory(Saves);
        foreach (string name in (string[])["/options.bin", "/player.bin"])
            File.WriteAllBytes(Saves + name, Convert.FromHexString(bytes.Replace(" ", "")));
        Assert.True(settings.Init());
        Assert.False(settings.HasRecord(ESavingType.eOptions));
        Assert.True(settings.option.mSoundSetting);
        // The first Init has replaced the damaged options with good ones, so the second start is
        // an ordinary one.
        Assert.False(new GameSetting().Init());
        TakeProblems();
    }

    [Theory]
    [InlineData("language", "\"KLINGON\"")]
    [InlineData("language", "\"NA\"")]
    [InlineData("language", "\"\"")]
    [InlineData("language", "null")]
    [InlineData("language", "\"\\ud800\"")]
    [InlineData("res", "\"\\ud800\"")]
    public void WithoutAKnownLanguageTheSystemsIsTaken(string key, string json)
    {
        // The version is the current one, so this isn't taken for an update. The sound setting,
        // unlike its default, shows that one bad value doesn't discard the rest of the file.
        SaveFile.Write(Saves + "/options.bin", $$"""{"exe":"{{GameVersion.EXE}}","sound":"False","{{key}}":{{json}}}""");
        settings.Init();
        Assert.Equal(("CN", false), (settings.option.mLanguage, settings.option.mSoundSetting));
    }

    [Theory]
    [InlineData("/player.bin")]
    [InlineData("/options.bin")]
    public void AFileThatCannotBeOpenedCostsNoSavedData(string locked)
    {
        settings.Init();
        settings.option.mSoundSetting = false;
        settings.SaveOption();
        Account.uid = "u1";
        settings.SaveLoginInfo();
        byte[] before = File.ReadAllBytes(Saves + locked);

        var next = new GameSetting();
        // Account is static and would otherwise still hold "u1", which SaveLoginInfo could then
        // write.
        Account.uid = "";
        using (File.Open(Saves + locked, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            next.Init();
        // The lock is gone by now, so these saves could succeed. They must leave the file that
        // Init couldn't read alone, or defaults would replace the player's data.
        next.SaveOption();
        next.SaveLoginInfo();

        Assert.Equal(before, File.ReadAllBytes(Saves + locked));
        settings.Init();
        Assert.Equal(("u1", false), (Account.uid, settings.option.mSoundSetting));
        Assert.NotEmpty(TakeProblems());
    }

    [Fact]
    public void TheAccountIsKeptWithoutItsSecretsInTheOpen()
    {
        (Account.uid, Account.uname, Account.zoneId, Account.loginType) = ("u1", "Ann", 7, 3);
        (Account.session, Account.keyurl, Account.salt, Account.signature) = ("token-5", "key-5", "salt-5", "sign-5");
        // As older versions wrote it, for all to read.
        SaveFile.Write(Saves + "/player.bin", "");
        settings.SaveLoginInfo();
        // The file existed before with ordinary rights, so saving has to narrow them to the owner
        // as well as replace the content.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Saves + "/player.bin"));
        string stored = SaveFile.Read(Saves + "/player.bin")!;
        // All four secrets end in "-5", so one search covers them.
        Assert.DoesNotContain("-5", stored);
        // The zone list is itself JSON inside a string and maps the account's id to its last zone.
        Assert.StartsWith("""{"zoneidlist":"{\"u1\":7}","zoneid":"7","logintype":"3","accountid":"u1","token":""", stored);

        EarlierRun.Forget();
        new GameSetting().Init();
        Assert.Equal(("u1", "Ann", 7, 3), (Account.uid, Account.uname, Account.zoneId, Account.loginType));
        Assert.Equal(("token-5", "key-5", "salt-5", "sign-5"), (Account.session, Account.keyurl, Account.salt, Account.signature));

        // Another key, as after a copy to another machine: the player signs in again.
        Directory.Delete(Game.Folders.Keys, recursive: true);
        Game.Start(Device, Game.Folders);
        new GameSetting().Init();
        // The id is stored readably and survives the change of key, while the secrets come back
        // empty with one report for each of the four.
        Assert.Equal(("u1", ""), (Account.uid, Account.session));
        Assert.Equal(4, TakeProblems().Length);
    }

    /// <summary>Its id is all that proves an account, and scripts read the whole record.</summary>
    [Theory]
    [InlineData("https://one.example/list.xml", "https://two.example/list.xml", "")]
    [InlineData("https://one.example/list.xml", "", "")]
    [InlineData("", "https://one.example/list.xml", "")]
    [InlineData("https://one.example/list.xml", "http://one.example:81/other.xml", "u1")]
    public void NoServerLearnsThePlayersAccountsOnAnother(string left, string named, string uid)
    {
        try
        {
            Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, left);
            Account.uid = "u1";
            settings.SaveLoginInfo();

            EarlierRun.Forget();
            Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, named);
            var next = new GameSetting();
            next.Init();
            // The last case differs in scheme, port and path but not in host, and keeps the
            // account. Another host, or a list named at just one of the two starts, drops the
            // account, also from the record that scripts can read.
            Assert.Equal((uid, uid.Length > 0), (Account.uid, next.GetSavingData(ESavingType.ePlayerData).Contains("u1")));
        }
        finally
        {
            // The variable belongs to the whole process, so it is cleared even when an assertion
            // fails.
            Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, null);
        }
    }

    [Fact]
    public void OldSecretsInTheOpenAreTakenAndThenProtected()
    {
        SaveFile.Write(Saves + "/player.bin", """{"accountid":"u1","token":"clear","logintype":"x"}""");
        settings.Init();
        // A token stored readably is still accepted. A login type that isn't a number and a
        // missing zone both become 0.
        Assert.Equal(("clear", 0, 0), (Account.session, Account.loginType, Account.zoneId));
        settings.SaveLoginInfo();
        Assert.DoesNotContain("clear", SaveFile.Read(Saves + "/player.bin"));
    }

    [Fact]
    public void ForgettingEverythingIsAFirstStart()
    {
        settings.Init();
        settings.SetSavingData(ESavingType.eGuide, "x", saveDisk: true);
        settings.option.mSoundSetting = false;
        settings.SaveOption();
        // Clears the memory as well as the files: the options return to their defaults at once,
        // without another Init.
        settings.ResetAllData();
        Assert.True(settings.option.mSoundSetting);
        Assert.Equal((false, ""), (settings.HasRecord(ESavingType.eGuide), settings.GetSavingData(ESavingType.eGuide)));
        Assert.False(File.Exists(Saves + "/guide.bin"));
    }

    [Fact]
    public void AFolderThatCannotBeWrittenIsToldAndStopsNothing()
    {
        Directory.CreateDirectory(Game.Folders.Data);
        // A file of that name keeps the folder from being created, so every save fails. The
        // options must then still be there in memory.
        File.WriteAllText(Saves, "a file where the folder should be");
        Assert.True(settings.Init());
        Assert.NotEmpty(settings.GetSavingData(ESavingType.eOptions));
        Assert.NotEmpty(TakeProblems());
    }
}
