/*
 * Drives sound sources and the game's sound system against a headless device, whose Sounds table
 * shows what is playing, how loud, and whether it loops or is paused. A test acts on sources made
 * by Source, lets frames pass where a change needs one, and compares the table, often through
 * Heard. Clearing the table plays the part of sounds that have ended.
 */
namespace Engine.Tests;

public class SoundTests : GameTest
{
    private readonly Sound shot = new([]) { Name = "shot" }, music = new([]) { Name = "music" };

    [Fact]
    public void ASourcePlaysItsOwnSoundAndOthersOverIt()
    {
        SoundSource source = Source();
        source.Sound = music;
        source.Loops = true;
        source.Volume = 0.5f;
        source.Play();
        source.PlayOnce(shot, 0.5f);
        source.PlayOnce(shot);

        // A sound played once is scaled by its source: 0.5 times 0.5 gives 0.25, and without a
        // volume of its own it gets the source's 0.5.
        Assert.Equal([(music, true, 0.5f), (shot, false, 0.25f), (shot, false, 0.5f)], Heard());

        Game.Sounds.Volume = 0.5f;
        Frames();
        Assert.Equal([0.25f, 0.125f, 0.25f], Heard().Select(sound => sound.Volume));

        source.Play();
        // Playing again starts the music anew under a higher key, so it moves behind the two
        // shots, which go on.
        Assert.Equal([shot, shot, music], Heard().Select(sound => sound.Sound));
        source.Owner.Active = false;
        Assert.Empty(Heard());
        source.Play();
        Assert.Empty(Heard());
    }

    [Fact]
    public void StoppedMusicFadesOutWhileItsSourcePlaysTheNext()
    {
        SoundSource source = Source();
        music.Streams = true;
        (source.Sound, source.Volume) = (music, 0.5f);
        source.Play();
        source.Stop();
        Assert.False(source.IsPlaying);

        // Set while the old music still fades, this must reach only the next one; otherwise the
        // falling volumes below would jump up.
        source.Volume = 1;
        source.Play();
        // These follow the first voice from 0.5 down to silence, with 0 once it has left the
        // table. A hard cut would be one step of 0.5, far above the 0.1 allowed.
        float[] volumes = [.. Enumerable.Range(0, 8).Select(_ => Fading())];
        Assert.Equal(volumes.OrderDescending(), volumes);
        // The largest step, and the last.
        Assert.InRange(volumes.Zip(volumes.Skip(1), static (before, after) => before - after).Max(), 0.05f, 0.1f);
        Assert.Equal((0, true), (volumes[^1], volumes[^2] < 0.03f));
        Assert.Equal([(music, false, 1)], Heard());

        // A paused sound is not faded: stopping it empties the table without a frame in between.
        source.Pause();
        source.Stop();
        Assert.Empty(Heard());

        float Fading()
        {
            Frames();
            return Device.Sounds.TryGetValue(1, out HeadlessSound sound) ? sound.Volume : 0;
        }
    }

    [Fact]
    public void IsPlayingTurnsFalseByItself()
    {
        SoundSource source = Source();
        source.PlayOnce(shot);
        source.Pause();
        Frames();
        Assert.True(source.IsPlaying);

        // The sound ends on the device alone; the source notices when asked, with no frame needed.
        Device.Sounds.Clear();

        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void APausedSoundResumesAndTheBackgroundPausesOnlyForItself()
    {
        SoundSource first = Source(), second = Source();
        first.Sound = second.Sound = music;
        first.Play();
        second.Play();
        first.Pause();

        Game.Pause(true);
        Assert.All(Device.Sounds.Values, sound => Assert.True(sound.IsPaused));
        Game.Pause(false);
        // The first source was paused by its own call, so the game's return resumes only the
        // second.
        Assert.Equal([true, false], Device.Sounds.Values.Select(sound => sound.IsPaused));

        first.Play();
        Assert.Equal([false, false], Device.Sounds.Values.Select(sound => sound.IsPaused));
    }

    [Fact]
    public void WithAMaxDistanceASoundIsPositional()
    {
        var ears = new SceneObject("ears") { Position = new(10, 0, 0) };
        ears.Add<SoundListener>();
        SoundSource source = Source();
        source.MaxDistance = 20;
        source.PlayOnce(shot);
        Game.Sounds.PlayAt(shot, new(500, 0, 0));

        // The listener is 10 away from the source, half of its maximum distance, which leaves half
        // the volume, and the source lies fully to the left. The shot at 500 has no maximum
        // distance and plays at full volume in the centre.
        Assert.Equal([(0.5f, -1f), (1f, 0f)], Device.Sounds.Values.Select(sound => (sound.Volume, sound.Pan)));

        source.Owner.Position = new(10, 0, 15);
        Frames();
        // At 15 of 20 a quarter of the volume is left, and straight ahead means no pan.
        Assert.Equal((0.25f, 0f), (Device.Sounds[1].Volume, Device.Sounds[1].Pan));
    }

    [Fact]
    public void ASourceWhoseSoundHasEndedLeavesTheNextUserOfItsVoiceAlone()
    {
        SoundSource first = Source(), second = Source();
        (first.Sound, second.Sound) = (shot, music);
        first.Play();
        first.Pause();
        first.Stop();
        Frames();
        second.Play();

        // The first source was paused when it stopped. If it still went by its old voice, this
        // call would touch the second's music instead of starting a sound of its own.
        first.Play();

        Assert.Equal([music, shot], Heard().Select(sound => sound.Sound));
        Game.Pause(true);
        Game.Pause(false);
        Assert.DoesNotContain(Device.Sounds.Values, sound => sound.IsPaused);
    }

    [Fact]
    public void StartingASoundAllocatesNothing()
    {
        SoundSource source = Source();
        // The first use may allocate what later ones share, so it happens before the measurement.
        source.PlayOnce(shot);
        Device.Sounds.Clear();
        Frames();

        long before = GC.GetAllocatedBytesForCurrentThread();
        source.PlayOnce(shot);

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.True(source.IsPlaying);
    }

    private static SoundSource Source() => new SceneObject("source").Add<SoundSource>();

    /// <summary>
    /// Sorted by key because a dictionary promises no order once entries have been removed.
    /// </summary>
    private (Sound Sound, bool, float Volume)[] Heard() =>
        [.. Device.Sounds.OrderBy(sound => sound.Key).Select(sound => (sound.Value.Sound, sound.Value.Loops, sound.Value.Volume))];
}
