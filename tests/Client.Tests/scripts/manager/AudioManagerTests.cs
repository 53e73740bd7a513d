/*
 * Plays music and sounds through the audio manager and compares what the test device then holds,
 * by name, volume and pause. The constructor saves a table with limits and volumes for "shot" and
 * "click" only, so the other sounds show what happens without a row. Heard runs a frame before it
 * lists the sounds, which makes the number and place of its reads part of each test. Sounds stay
 * on the device until they are stopped, removed with End or lose their owner.
 */
using ContentTool.Tables;

namespace Client.Tests;

public class AudioManagerTests : ClientTest
{
    private readonly Main main;
    private readonly AudioManager audio;

    public AudioManagerTests()
    {
        new TableSet()
            .Add(
                new OrvUnitSfxCountData { id = 1, _UnitSfxFile = "shot", _UnitSfxActiveCount = 2, _UnitSfxVol = 0.5f },
                new OrvUnitSfxCountData { id = 2, _UnitSfxFile = "click", _UnitSfxActiveCount = 1, _UnitSfxVol = 0.25f })
            .Save(Path.Combine(Folder, "content"));
        string[] sounds = ["music/home", "music/war", "sfx/common/win", "sfx/unit/shot", "sfx/unit/step", "sfx2/click", "sfx2/open"];
        Content([("scripts/main.lua", "MenuList = {}"), .. sounds.Select(static sound => ($"sound/{sound}.ogg", "")), .. WidgetShaders]);
        // The tables are the application's, which needn't run; the others are missing.
        main = new SceneObject("Main").Add<Main>();
        main.Enabled = false;
        // Discards what the missing tables reported, so that a later TakeProblems returns only
        // what its own test caused.
        TakeProblems();
        audio = new SceneObject("audio").Add<AudioManager>();
        // The options are reached through a shared instance and tests here switch them off, so
        // each start turns them on.
        Options.mMusicSetting = Options.mSoundSetting = true;
    }

    private static GameSetting.OptionData Options => GameSetting.instance.option;

    /// <summary>What is heard, with its volume.</summary>
    private string Heard
    {
        get
        {
            Frames();
            return string.Join(' ', Device.Sounds.Values.Select(static sound => $"{sound.Sound.Name}:{sound.Volume:0.##}{(sound.IsPaused ? " paused" : "")}"));
        }
    }

    private void Click()
    {
        Device.Input.Pointer = new(640, 360);
        Device.Input.Press(Key.LeftButton);
        Frames();
        Device.Input.Release(Key.LeftButton);
        Frames();
    }

    private static SoundSource MakeUnit() => new SceneObject("unit").Add<SoundSource>();

    private void End(string name) => Device.Sounds.Remove(Device.Sounds.First(sound => sound.Value.Sound.Name == name).Key);

    [Fact]
    public void MusicTakesTheOldOnesPlaceAndFadesIn()
    {
        audio.PlayMusic("home", 0, true, 0.5f);
        // By name it is as loud as it can be.
        Assert.Equal("home:1", Heard);
        audio.PlayMusic(ResourceLibrary.instance.GetMusic("war"), 0.2f, true, 0.6f);
        // Eight reads are eight frames. "war" climbs by 0.1 a frame up to its 0.6, while "home"
        // falls along a curve, is at 0.5 in the fourth frame and gone in the eighth.
        string[] fade = [.. Enumerable.Range(0, 8).Select(_ => Heard)];
        Assert.Equal(["home:0.96 war:0.1", "home:0.84 war:0.2", "home:0.68 war:0.3", "home:0.5 war:0.4", "home:0.32 war:0.5", "home:0.16 war:0.6", "home:0.04 war:0.6", "war:0.6"], fade);

        audio.SetMusic(false);
        Assert.Equal("war:0.6 paused", Heard);
        audio.SetMusic(true);
        Assert.Equal("war:0.6", Heard);
        // With the option off a new piece is ignored, and the one already playing goes on until
        // StopMusic fades it out.
        Options.mMusicSetting = false;
        audio.PlayMusic("home", 0, true, 1);
        Assert.Equal("war:0.6", Heard);
        audio.StopMusic();
        Frames(8);
        Assert.Equal("", Heard);
    }

    [Fact]
    public void ASoundIsHeardAsOftenAsItsTableAllows()
    {
        SoundSource[] units = [.. Enumerable.Range(0, 3).Select(_ => MakeUnit())];
        // The row of "shot" allows two at a time, so the third unit is refused. "step" has no row
        // and is allowed once.
        Assert.Equal([true, true, false], units.Select(unit => audio.PlaySfx(unit, "shot")));
        Assert.Equal([true, false], units[..2].Select(unit => audio.PlaySfx(unit, "step")));
        Assert.False(audio.PlaySfx(units[0], "none"));
        Assert.Equal("shot:0.5 shot:0.5 step:1", Heard);

        audio.PauseSfx();
        Assert.False(audio.PlaySfx(units[2], "shot"));
        Assert.Equal("shot:0.5 paused shot:0.5 paused step:1 paused", Heard);
        audio.ResumeSfx();
        Assert.Equal("shot:0.5 shot:0.5 step:1", Heard);
        Assert.False(audio.PlaySfx(units[2], "shot"));

        // Destroying a unit ends its sound, which frees one of the two places for units[2].
        units[1].Owner.DestroyNow();
        Frames();
        Assert.True(audio.PlaySfx(units[2], "shot"));
        End("step");
        audio.StopSfx();
        Frames();
        // The destroyed units[1] compares equal to null and drops out, which leaves two units for
        // the two places.
        Assert.Equal([true, true], units.Where(unit => unit != null).Select(unit => audio.PlaySfx(unit, "shot")));
    }

    [Fact]
    public void ScreensSoundsHaveTheirTablesVolumes()
    {
        audio.PlayUISfx("click", 1, false);
        audio.PlayUISfx("open", 0.7f, false);
        // Of two equal sounds in the same frame one is heard. After the frame that Heard runs, the
        // same call adds another.
        audio.PlayCommonSfx("win", 0.9f, false);
        audio.PlayCommonSfx("win", 0.9f, false);
        Assert.Equal("click:0.25 open:0.7 win:0.9", Heard);
        audio.PlayCommonSfx("win", 0.9f, false);
        Assert.Equal("click:0.25 open:0.7 win:0.9 win:0.9", Heard);
        audio.PlayUISfx("none", 1, false);
        Assert.Equal(["Play UI Sfx Faild! none"], TakeProblems());

        Options.mSoundSetting = false;
        audio.PlayUISfx("click", 1, false);
        audio.PlayCommonSfx("win", 1, false);
        audio.PlaySfx("shot", 1, false);
        Assert.False(audio.PlaySfx(MakeUnit(), "shot"));
        Assert.Equal(4, Device.Sounds.Count);
    }

    [Fact]
    public void AnObjectCanBeHeardWhenItIsShownHiddenAndClicked()
    {
        // Stays inactive until the names are set, because UISound plays EnterSound when the object
        // becomes active.
        var button = new SceneObject("button") { Active = false };
        button.SetParent(UiRoot.Create("UI Root", 5, 1).Owner, keepWorldTransform: false);
        button.SetLayerRecursively(5);
        button.Add<TextureWidget>();
        button.Add<BoxCollider>();
        UISound sound = button.Add<UISound>();
        (sound.EnterSound, sound.ClickSfxNames) = ("open", ["click"]);
        button.Active = true;
        Assert.Equal("open:1", Heard);
        // With State at 1 the click is silent. Back at 0, hiding makes no sound, but showing and
        // clicking do.
        sound.State = 1;
        Click();
        sound.State = 0;
        button.Active = false;
        Assert.Equal("open:1", Heard);
        button.Active = true;
        Click();
        Assert.Equal("open:1 open:1 click:0.25", Heard);
    }

    [Fact]
    public void TheFirstOneIsTheOneThatScreensUse()
    {
        AudioManager second = new SceneObject("second").Add<AudioManager>();
        Assert.Same(audio, AudioManager.instance);
        // No listener is left after this, although a second manager exists.
        audio.EnableDefaultListener(false);
        Assert.Null(Game.Sounds.Listener);
        second.Owner.DestroyNow();
        Assert.Same(audio, AudioManager.instance);
        audio.Owner.DestroyNow();
        Assert.Null(AudioManager.instance);
    }

    public override void Dispose()
    {
        main.Owner.DestroyNow();
        base.Dispose();
        GC.SuppressFinalize(this);
    }
}
