// The way to the loudspeakers. Without one, and without a sound card, all sounds are silent.
#pragma once
#include <memory>
#include <vector>

struct SoundClip;

struct VoiceSettings {
    float volume = 1;  // from 0 to 1
    float pitch = 1;   // 2 is an octave higher, in half the time
    bool loop = false;

    bool operator==(const VoiceSettings&) const = default;
};

// One sound that is heard.
enum class Voice : unsigned { None = 0 };

class Mixer {
public:
    enum class Target {
        SoundCard,  // opened meanwhile, since that takes a while; one log line when there is none,
                    // and whoever starts a sound later on finds the one that has come
        Memory      // for tests: what would be heard is asked for
    };

    // Puts what the sound libraries have to know into the environment. Before there is a window:
    // its driver has threads, which may read that.
    static void SetUp(const char* program);

    explicit Mixer(Target target);
    ~Mixer();
    Mixer(const Mixer&) = delete;
    static Mixer* Current() { return current_; }  // none where nothing can be heard

    Voice Start(const SoundClip& clip, float time, const VoiceSettings& settings);
    void Change(Voice voice, const VoiceSettings& settings);
    bool Hears(Voice voice) const;  // no more when its device has gone
    void Pause(Voice voice, bool paused);
    void End(Voice voice);

    void PauseAll(bool paused);  // nobody sees the game

    std::vector<float> Render(int samples);  // the next ones of the memory's mix: mono, 44100 Hz

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
    static inline Mixer* current_ = nullptr;
};
