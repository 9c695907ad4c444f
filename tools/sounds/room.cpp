/*
 * Computes the echo of a looped stereo sound, without the sound itself. Reverberate sends each
 * frame through Walls, where eight delay lines of different lengths feed back into one another. It
 * first plays the end of the sound to fill them, then the whole sound.
 */
#include "room.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {
constexpr std::size_t pathCount = 8;  // the paths of the sound between the walls
using Waves = std::array<float, pathCount>;

class Walls {
public:
    explicit Walls(int rate) {
        constexpr float secondsToSilence = 1.7f;
        constexpr float lengths[pathCount] = {0.0297f, 0.0371f, 0.0411f, 0.0437f,
                                              0.0533f, 0.0617f, 0.0683f, 0.0797f};
        for (std::size_t i = 0; i < pathCount; ++i) {
            // An odd length is never 0, and odd lengths share fewer common echoes: 1636 becomes
            // 1637.
            delays_[i].resize(std::size_t(lengths[i] * float(rate)) | 1);
            // Longer paths are passed less often, so they lose more each time. All thus fade to a
            // thousandth in 1.7 seconds.
            kept_[i] = std::pow(0.001f, lengths[i] / secondsToSilence);
        }
    }

    void Pass(float left, float right, float& leftBack, float& rightBack) {
        Waves waves;
        float all = 0;
        for (std::size_t i = 0; i < pathCount; ++i) {
            waves[i] = delays_[i][places_[i]];
            dull_[i] += 0.45f * (waves[i] - dull_[i]);  // wood swallows the high notes
            waves[i] = dull_[i] * kept_[i];
            all += waves[i];
        }
        leftBack = waves[0] + waves[2] - waves[4] + waves[6];
        rightBack = waves[1] + waves[3] - waves[5] + waves[7];
        for (std::size_t i = 0; i < pathCount; ++i) {
            // Mixes the paths without changing their total energy, so only kept_ and dull_ make
            // the echo fade. A single wave of 1 becomes 0.75 in its own path and -0.25 in the
            // seven others, whose squares add up to 1. This needs the finished sum, hence the
            // second loop.
            delays_[i][places_[i]] = waves[i] - all * (2.f / pathCount) + (i % 2 ? right : left);
            places_[i] = (places_[i] + 1) % delays_[i].size();
        }
    }

private:
    std::array<std::vector<float>, pathCount> delays_;
    std::array<std::size_t, pathCount> places_{};
    Waves kept_{}, dull_{};
};
}  // namespace

std::vector<float> Reverberate(const std::vector<float>& sound, int rate) {
    Walls walls(rate);
    std::vector<float> echo(sound.size());
    // The last four seconds, or everything if the sound is shorter. What this first run writes to
    // echo is overwritten by the second.
    const std::size_t before = std::min(sound.size(), std::size_t(rate) * 2 * 4);
    for (std::size_t i = sound.size() - before; i < sound.size(); i += 2)
        walls.Pass(sound[i], sound[i + 1], echo[i], echo[i + 1]);
    for (std::size_t i = 0; i < sound.size(); i += 2)
        walls.Pass(sound[i], sound[i + 1], echo[i], echo[i + 1]);
    return echo;
}
