#include "engine/sound/source.h"

#include "engine/sound/clip.h"
#include "engine/sound/sound_reader.h"
#include "engine/sound/stream.h"
#include "foundation/log/recorded_log.h"
#include "foundation/time/clock.h"

#include <AL/al.h>
#include <algorithm>
#include <cmath>
#include <gtest/gtest.h>

namespace {
SoundClip Tone(float seconds) {
    SoundClip clip{"tone", 1, 44100, {}};
    for (int i = 0; i < int(seconds * 44100); ++i)
        clip.samples.push_back(std::int16_t(16000 * std::sin(float(i) * 0.06f)));
    return clip;
}

float Loudest(Mixer& mixer) {
    mixer.Render(2048);  // changes are blended in first
    const std::vector<float> mix = mixer.Render(2048);
    return std::abs(*std::ranges::max_element(mix, {}, [](float s) { return std::abs(s); }));
}
}  // namespace

class SoundSources : public testing::Test {
protected:
    SoundSources() {
        frameClock = {};
        source.SetClip(&clip);
    }
    static void Pass(double seconds) { frameClock.unscaledTime += seconds; }

    const SoundClip clip = Tone(2);
    SoundSource source;
};

TEST_F(SoundSources, EndByTheClockEvenIfNothingIsHeard) {
    EXPECT_EQ(source.Progress(), 1) << "it isn't playing";
    source.Play();
    Pass(0.5);
    EXPECT_FLOAT_EQ(source.Time(), 0.5f);
    EXPECT_FLOAT_EQ(source.Progress(), 0.25f);
    source.SetPitch(2);
    Pass(0.5);
    EXPECT_FLOAT_EQ(source.Time(), 1.5f);

    source.Pause();
    Pass(10);
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_FLOAT_EQ(source.Time(), 1.5f);
    source.UnPause();
    EXPECT_TRUE(source.IsPlaying());
    Pass(0.25);
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_EQ(source.Time(), 0);

    source.SetLoop(true);
    source.Play();
    Pass(1.5);
    EXPECT_TRUE(source.IsPlaying());
    EXPECT_FLOAT_EQ(source.Time(), 1);
}

TEST_F(SoundSources, AreHeardAsLoudAsTheyAreSet) {
    Mixer mixer(Mixer::Target::Memory);
    EXPECT_EQ(Loudest(mixer), 0);
    source.Play();
    const float full = Loudest(mixer);
    EXPECT_GT(full, 0.2f);
    source.SetVolume(0.5f);
    EXPECT_NEAR(Loudest(mixer), full / 2, 0.01f);
    source.SetVolume(-1);
    EXPECT_EQ(Loudest(mixer), 0);
    source.SetVolume(1);
    source.Pause();
    EXPECT_EQ(Loudest(mixer), 0);
    source.UnPause();
    EXPECT_NEAR(Loudest(mixer), full, 0.01f);
    source.Stop();
    EXPECT_EQ(Loudest(mixer), 0);
}

// The sound card opens while the first frames are running.
TEST_F(SoundSources, LoopsJoinInWhenTheSoundCardOpens) {
    SoundClip lateTone = Tone(2);
    std::fill_n(lateTone.samples.begin(), 44100, std::int16_t(0));
    SoundSource effect;
    for (SoundSource* const one : {&source, &effect}) {
        one->SetClip(&lateTone);
        one->SetLoop(one == &source);
        one->Play();
    }
    Pass(1.2);
    Mixer mixer(Mixer::Target::Memory);
    effect.SetVolume(0.9f);
    EXPECT_EQ(Loudest(mixer), 0) << "it is too late for an effect";
    source.SetVolume(1);
    EXPECT_GT(Loudest(mixer), 0.2f) << "it is past its silent half";
}

// A device has only a few hundred voices.
TEST_F(SoundSources, GiveTheirVoicesBack) {
    Mixer mixer(Mixer::Target::Memory);
    for (int i = 0; i < 400; ++i) {
        source.Play();
        mixer.Render(5000);
    }
    EXPECT_GT(Loudest(mixer), 0.2f);
}

// ---------------------------------------------------------------- streams
// Gets louder with each second.
struct Rising : ISoundReader {
    std::expected<std::size_t, std::string> Read(std::span<std::int16_t> samples) override {
        for (std::int16_t& sample : samples)
            sample = std::int16_t((at / 44100 + 1) * 4000 * (at % 100 < 50 ? 1 : -1)), ++at;
        return samples.size();
    }
    void Seek(std::int64_t frame) override { at = frame; }
    void RewindIfLooped() override {}
    std::int64_t at = 0;
};

TEST_F(SoundSources, StreamsGoOnWhereTheyWerePaused) {
    SoundClip song{"song", 1, 44100, {}, "song.ogg"};
    song.framesInFile = 10 * 44100;
    song.open = [](const std::string&) -> OpenedSound { return std::make_unique<Rising>(); };
    Mixer mixer(Mixer::Target::Memory);
    source.SetClip(&song);
    source.Play();
    const float first = Loudest(mixer);
    EXPECT_GT(first, 0.05f);
    source.Pause();
    EXPECT_EQ(Loudest(mixer), 0);
    mixer.Render(2 * 44100);
    source.UnPause();
    EXPECT_NEAR(Loudest(mixer), first, 0.01f);
    mixer.Render(44100);
    EXPECT_NEAR(Loudest(mixer), 2 * first, 0.02f);
    source.Stop();
    EXPECT_EQ(Loudest(mixer), 0);
}

TEST_F(SoundSources, DamagedStreamsAreLoggedAndSilent) {
    SoundClip song{"song", 1, 44100, {}, "song.ogg", 44100};
    song.open = [](const std::string&) -> OpenedSound { return std::unexpected("it's torn"); };
    RecordedLog log;
    Mixer mixer(Mixer::Target::Memory);
    source.SetClip(&song);
    source.Play();
    EXPECT_EQ(Loudest(mixer), 0);
    EXPECT_EQ(log.Take(), "error Sound: The sound \"song\" ends early: song.ogg: it's torn\n");
}

// Behaves as if the sound device had been unplugged: each part counts as played at once.
struct Unheard : Rising {
    std::expected<std::size_t, std::string> Read(std::span<std::int16_t> samples) override {
        alSourceStop(source);
        return ++parts < 100 ? Rising::Read(samples) : 0;
    }
    static inline ALuint source = 0;
    static inline int parts = 0;
};

TEST(Streams, KeepNoThreadBusyWhenTheirDeviceHasGone) {
    const Mixer mixer(Mixer::Target::Memory);
    alGenSources(1, &Unheard::source);
    SoundClip song{"song", 1, 44100, {}, "song.ogg", 44100};
    song.open = [](const std::string&) -> OpenedSound { return std::make_unique<Unheard>(); };
    Stream(Unheard::source, song, 0, true).Feed();
    EXPECT_LT(Unheard::parts, 20);
}
