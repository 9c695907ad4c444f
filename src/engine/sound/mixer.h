// Plays sounds on the sound card. Without a mixer or a sound card, the game is silent.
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

// A sound that is being played.
enum class Voice : unsigned { None = 0 };

class Mixer {
public:
    enum class Target {
        // Opened in the background, because that takes a while. If there is no sound card, this is
        // logged once, and later sounds try again.
        SoundCard,
        Memory  // for tests, which fetch the mix with Render
    };

    // Sets environment variables for the sound libraries. Call this before opening a window,
    // because its driver has threads that may read them.
    static void SetUp(const char* program);

    explicit Mixer(Target target);
    ~Mixer();
    Mixer(const Mixer&) = delete;
    static Mixer* Current() { return current_; }  // null if there is no mixer

    Voice Start(const SoundClip& clip, float time, const VoiceSettings& settings);
    void Change(Voice voice, const VoiceSettings& settings);
    bool IsAudible(Voice voice) const;  // false if it doesn't exist or the device was disconnected
    void Pause(Voice voice, bool paused);
    void End(Voice voice);

    // The host calls this whenever the window is hidden or shown, which also ends any other pause.
    void PauseAll(bool paused);

    std::vector<float> Render(int samples);  // for Target::Memory: the next samples, mono, 44100 Hz

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
    static inline Mixer* current_ = nullptr;
};
