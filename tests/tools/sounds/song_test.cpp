/*
 * Writes short songs in the text notation, plays them into samples and judges the result by
 * loudness or by the error thrown. SongOf wraps the notes of one voice into phrase A, and Beats
 * reduces the samples to one number a beat, so notes can be compared without exact samples.
 */
#include "tools/sounds/song.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {
SongRecipe SongOf(std::string notes, std::vector<std::string> order = {"A"}) {
    SongRecipe song;
    song.tempo = 120;
    song.voices["Bell"] = {Instrument::Bell, 1, 0, 0};
    song.phrases = {{"A", {{"Bell", std::move(notes)}}}, {"Two", {{"Bell", ".*3 | .*3"}}}};
    song.order = std::move(order);
    return song;
}

// The loudness of each beat.
std::vector<int> Beats(const std::vector<float>& song) {
    // At tempo 120 a beat lasts half a second. The inner loop below runs a whole beat without a
    // check, so the song must be a whole number of beats long.
    constexpr std::size_t beat = 2 * songRate / 2;
    std::vector<int> loudness;
    for (std::size_t from = 0; from < song.size(); from += beat) {
        float power = 0;
        for (std::size_t i = from; i < from + beat; ++i) power += song[i] * song[i];
        loudness.push_back(int(std::lround(1000 * std::sqrt(power / float(beat)))));
    }
    return loudness;
}
}  // namespace

TEST(Songs, ArePlayedAsTheyAreWritten) {
    // Four bars of three beats give 12. The 7 starts on beat 1 and is held through beat 5, and the
    // chord 3+5 falls on beat 11, the last one.
    const std::vector<int> beats = Beats(SongOf(". mf 7*2 | ~*3 | .*3 | . . p 3+5").Play());
    ASSERT_EQ(beats.size(), 12u);
    EXPECT_GT(beats[1], 2 * beats[0]);
    EXPECT_GT(beats[1], beats[2]);
    EXPECT_GT(beats[11], beats[10]);
    EXPECT_GT(beats[0], beats[10]) << "what rings at the end is heard at the start";
}

TEST(Songs, ErrorsNameThePhraseAndTheCause) {
    const struct {
        SongRecipe song;
        const char* error;
    } cases[] = {
        {SongOf("7*2 8 | 9"), "phrase \"A\", Bell: bar 2 has 1 beats, not 3"},
        {SongOf("7 h 8"), "phrase \"A\", Bell: \"h\" isn't a note"},
        {SongOf("7 7* 8"), "phrase \"A\", Bell: \"\" isn't a note"},
        {SongOf("7*4 8*-1"), "phrase \"A\", Bell: \"8*-1\" has no length"},
        {SongOf("7*3", {"B"}), "there is no phrase \"B\""},
        {SongOf("7*3", {"A+Two"}), "phrase \"Two\", Bell: it has 2 bars, others have 1"},
    };
    for (const auto& [song, error] : cases) try {
            song.Play();
            ADD_FAILURE() << "no error: " << error;
        } catch (const std::runtime_error& thrown) {
            EXPECT_STREQ(thrown.what(), error);
        }
}
