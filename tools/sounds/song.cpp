/*
 * Turns the written phrases of a song into a stereo loop. Arranger follows the order, reads each
 * phrase with ReadBars and collects a Score: for each voice, its notes and the beats on which they
 * begin. SongRecipe::Play then gives each voice a Player, adds up their sounds, has the room's
 * echo made from a second mix, and scales the result. Notes and echo that ring past the end wrap
 * around to the start. Mistakes in the phrases are thrown as runtime errors.
 */
#include "song.h"

#include "foundation/text/format.h"
#include "foundation/text/numbers.h"
#include "room.h"
#include "scale.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <stdexcept>

// ---------------------------------------------------------------- notes
namespace {
struct Note {
    std::vector<float> notes;  // empty for rests, and if isHeld
    float beats, loudness;
    bool isHeld;  // the last note goes on
};
using Bars = std::vector<std::vector<Note>>;

// Returns what is before the first end and leaves in text what follows it. Without one, it takes
// everything: "0+2" gives "0", then "2". The parts point into the original text, which must
// outlive them.
std::string_view CutAt(std::string_view& text, char end) {
    const std::size_t length = std::min(text.find(end), text.size());
    const std::string_view part = text.substr(0, length);
    text.remove_prefix(std::min(length + 1, text.size()));
    return part;
}

std::optional<float> LoudnessOf(std::string_view word) {
    constexpr std::pair<std::string_view, float> marks[] = {
        {"pp", 0.35f}, {"p", 0.5f}, {"mp", 0.65f}, {"mf", 0.8f}, {"f", 0.95f}, {"ff", 1.1f}};
    for (const auto& [mark, loudness] : marks)
        if (mark == word) return loudness;
    return {};
}

// Also reads pitches, which are numbers too.
float ReadBeats(std::string_view text) {
    if (const auto number = ReadNumber<float>(text)) return *number;
    throw std::runtime_error(Format("\"{0}\" isn't a note", text));
}

Note ReadNote(const std::string_view word, float loudness) {
    std::string_view beats = word;
    std::string_view notes = CutAt(beats, '*');
    // "0+2*1.5" is a chord of the notes 0 and 2 for 1.5 beats. If nothing was cut off, there is no
    // "*" and the note lasts one beat. "." is a rest and "~" holds the note before.
    Note note{{}, notes == word ? 1 : ReadBeats(beats), loudness, notes == "~"};
    if (note.beats <= 0) throw std::runtime_error(Format("\"{0}\" has no length", word));
    if (notes == "." || note.isHeld) return note;
    while (!notes.empty()) note.notes.push_back(ReadBeats(CutAt(notes, '+')));
    return note;
}

Bars ReadBars(std::string_view text) {
    // Starts with one bar, so "|" stands between bars: a "|" at the end would add an empty one,
    // which AddBar refuses. A loudness mark holds across bars until the next one.
    Bars bars(1);
    float loudness = 0.65f;
    while (!text.empty()) {
        const std::string_view word = CutAt(text, ' ');
        if (word == "|")
            bars.emplace_back();
        else if (const auto mark = LoudnessOf(word))
            loudness = *mark;
        else if (!word.empty())
            bars.back().push_back(ReadNote(word, loudness));
    }
    return bars;
}
}  // namespace

void SongVoice::Members(MemberList& m) {
    m("instrument", instrument);
    m("volume", volume);
    // Outside this range, Player::Add would take the root of a negative number.
    m("side", side, Between(-1, 1));
    m("room", room, AtLeast(0));
}

void SongRecipe::Members(MemberList& m) {
    // Play divides by the tempo, so it must not reach 0.
    m("tempo", tempo, Between(20, 300));
    m("beatsInBar", beatsInBar, Between(1, 12));
    m("peak", peak);
    m("voices", voices);
    m("phrases", phrases);
    m("order", order);
}

// ---------------------------------------------------------------- playing
namespace {
// Plays one voice of the song.
class Player {
public:
    // The factor moves the random numbers of the voices far apart, so that they don't waver
    // together. frames must not be 0, because Add wraps by the size of the sound.
    Player(const SongVoice& voice, std::size_t frames, float framesInBeat, unsigned number)
        : voice_(voice), framesInBeat_(framesInBeat), number_(number * 7919), sound_(2 * frames) {}

    void Play(const Note& note, float beat) {
        float strum = 0;
        for (const float pitch : note.notes) {
            ++number_;
            // Nobody plays two notes alike, or exactly on the beat.
            const float loudness = note.loudness * (1 + 0.1f * RandomAt(number_));
            const float late = 0.007f * RandomAt(number_ * 31 + 5) + strum;
            const Tone tone{FrequencyOf(pitch), note.beats * framesInBeat_ / songRate, loudness,
                            number_};
            // The extra 0.01 seconds outweigh the earliest start of -0.007. Without them, a note
            // on beat 0 could get a negative frame, which can't become an index.
            Add(::Play(voice_.instrument, tone), beat * framesInBeat_ + (late + 0.01f) * songRate);
            // From Guitar on, the notes of a chord start 14 milliseconds apart. This depends on
            // the order of the enum, where both reed instruments come first.
            if (voice_.instrument >= Instrument::Guitar) strum += 0.014f;
        }
    }

    const std::vector<float>& Sound() const { return sound_; }

private:
    // Scrambles the number's bits instead of keeping a state, so a song comes out the same each
    // time. The upper 24 bits are used, as many as a float holds exactly.
    static float RandomAt(unsigned number) {  // from -1 to 1
        number = (number ^ 61 ^ (number >> 16)) * 9;
        number = (number ^ (number >> 4)) * 0x27d4eb2d;
        return float(number >> 8) / float(1 << 23) - 1;
    }

    void Add(const std::vector<float>& tone, float frame) {
        // Keeps the power equal wherever the voice stands: in the middle both sides get 1, at the
        // far right they get 0 and about 1.41.
        const float left = voice_.volume * std::sqrt((1 - voice_.side) / 2) * std::sqrt(2.f);
        const float right = voice_.volume * std::sqrt((1 + voice_.side) / 2) * std::sqrt(2.f);
        // Counts in frames before doubling, so that place is even and left and right aren't
        // swapped.
        std::size_t place = 2 * (std::size_t(frame) % (sound_.size() / 2));
        for (std::size_t i = 0; i < tone.size(); i += 2) {
            sound_[place] += left * tone[i];
            sound_[place + 1] += right * tone[i + 1];
            place = (place + 2) % sound_.size();  // what rings at the end is heard at the start
        }
    }

    const SongVoice& voice_;
    const float framesInBeat_;
    unsigned number_;
    std::vector<float> sound_;
};

// All notes, with the beats on which they begin.
struct Score {
    struct Stroke {
        float beat;
        Note note;
    };
    std::map<std::string, std::vector<Stroke>> voices;
    std::size_t bars = 0;
};

class Arranger {
public:
    explicit Arranger(const SongRecipe& song) : song_(song) {}

    Score Arrange() {
        for (std::string_view together : song_.order) {
            // Phrases joined by "+" start together and share this count, which the first voice
            // sets and the others must match. score_.bars moves on only after all of them, because
            // AddBar counts from it.
            std::optional<std::size_t> bars;
            while (!together.empty()) AddPhrase(std::string(CutAt(together, '+')), bars);
            score_.bars += bars.value_or(0);
        }
        // Empties score_, so Arrange can be called only once.
        return std::move(score_);
    }

private:
    void AddPhrase(const std::string& name, std::optional<std::size_t>& bars) {
        const auto phrase = song_.phrases.find(name);
        if (phrase == song_.phrases.end())
            throw std::runtime_error(Format("there is no phrase \"{0}\"", name));
        for (const auto& [voice, text] : phrase->second) try {
                // Play relies on this check when it looks up voices by name.
                if (!song_.voices.contains(voice))
                    throw std::runtime_error("there is no such voice");
                const Bars played = ReadBars(text);
                if (played.size() != bars.value_or(played.size()))
                    throw std::runtime_error(
                        Format("it has {0} bars, others have {1}", played.size(), *bars));
                bars = played.size();
                for (std::size_t bar = 0; bar < played.size(); ++bar)
                    AddBar(voice, played[bar], bar);
            } catch (const std::runtime_error& error) {
                throw std::runtime_error(
                    Format("phrase \"{0}\", {1}: {2}", name, voice, error.what()));
            }
    }

    void AddBar(const std::string& voice, const std::vector<Note>& notes, std::size_t bar) {
        const float start = float(score_.bars + bar) * float(song_.beatsInBar);
        float beats = 0;
        auto& strokes = score_.voices[voice];
        for (const Note& note : notes) {
            if (!note.isHeld)
                strokes.push_back({start + beats, note});
            else if (!strokes.empty())
                strokes.back().note.beats += note.beats;
            beats += note.beats;
        }
        // Leaves room for rounded lengths: three notes of 0.333 make 0.999 beats.
        if (std::abs(beats - float(song_.beatsInBar)) > 0.01f)
            throw std::runtime_error(
                Format("bar {0} has {1} beats, not {2}", bar + 1, beats, song_.beatsInBar));
    }

    const SongRecipe& song_;
    Score score_;
};
}  // namespace

std::vector<float> SongRecipe::Play() const {
    const Score score = Arranger(*this).Arrange();
    // A tempo of 120 gives 22050 frames. Four bars of four beats then make 352800 frames, or 8
    // seconds.
    const float framesInBeat = 60 * songRate / tempo;
    const float beats = float(score.bars) * float(beatsInBar);
    const auto frames = std::size_t(std::lround(beats * framesInBeat));
    std::vector<float> song(2 * frames), fromWalls(2 * frames);
    unsigned number = 0;
    for (const auto& [name, strokes] : score.voices) {
        const SongVoice& voice = voices.at(name);
        Player player(voice, frames, framesInBeat, ++number);
        for (const Score::Stroke& stroke : strokes) player.Play(stroke.note, stroke.beat);
        for (std::size_t i = 0; i < song.size(); ++i) {
            song[i] += player.Sound()[i];
            // Each voice sends its own share into the room, so one echo for the whole song is
            // enough.
            fromWalls[i] += voice.room * player.Sound()[i];
        }
    }
    fromWalls = Reverberate(fromWalls, songRate);
    // Measured with the echo included, so that the finished song keeps to the peak.
    float highest = 0;
    for (std::size_t i = 0; i < song.size(); ++i) {
        song[i] += fromWalls[i];
        highest = std::max(highest, std::abs(song[i]));
    }
    if (highest > 0)
        for (float& sample : song) sample *= peak / highest;
    return song;
}
