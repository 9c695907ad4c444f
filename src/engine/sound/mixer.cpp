#include "mixer.h"

#include "clip.h"
#include "engine/files/roots.h"
#include "foundation/log/log.h"
#include "foundation/time/clock.h"
#include "stream.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <deque>
#include <dlfcn.h>
#include <filesystem>
#include <future>
#include <map>
#include <optional>
#include <utility>

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <pulse/simple.h>

namespace {
constexpr LogCategory mixerLog{"Sound"};
constexpr int memoryRate = 44100;
constexpr double secondsToFade = 0.1;  // enough for the device to blend in a change of volume
constexpr double secondsBetweenTries = 3;

// Adds our settings file for OpenAL. It mustn't override the player's settings, as it would in
// ALSOFT_CONF, nor the machine's in /etc/openal, so that folder is listed before ours.
void AddOpenAlSettings() {
    const std::string ours = fileRoots.content + "/openal";
    const char* const given = std::getenv("XDG_CONFIG_DIRS");
    const std::string folders = given && *given ? given : "/etc/xdg";
    if (!folders.ends_with(ours))  // a game started by one of its notices inherits them
        setenv("XDG_CONFIG_DIRS", (folders + ":/etc/openal:" + ours).c_str(), 1);
}

void Ignore(const char*, int, const char*, int, const char*, ...) {}

// ALSA writes a dozen lines about a missing sound card; our own line is enough.
void SilenceAlsa() {
    void* const alsa = dlopen("libasound.so.2", RTLD_LAZY);
    void* const setHandler = alsa ? dlsym(alsa, "snd_lib_error_set_handler") : nullptr;
    if (setHandler) reinterpret_cast<int (*)(decltype(&Ignore))>(setHandler)(Ignore);
}

ALCcontext* Open(ALCdevice* device, const ALCint* attributes) {
    ALCcontext* const context = device ? alcCreateContext(device, attributes) : nullptr;
    if (device && !context) alcCloseDevice(device);
    return context;
}

// Whether there is a sound card or a sound server. Don't ask SDL: it crashes if there is a server
// without an output.
bool CanAnythingPlay() {
    std::error_code unknown;
    if (std::filesystem::exists("/proc/asound/card0", unknown)) return true;
    const pa_sample_spec form{PA_SAMPLE_S16LE, memoryRate, 1};
    pa_simple* const stream = pa_simple_new(nullptr, "Sound", PA_STREAM_PLAYBACK, nullptr, "Sound",
                                            &form, nullptr, nullptr, nullptr);
    if (stream) pa_simple_free(stream);
    return stream;
}

// OpenAL chooses its output only once, when it is first used. If there is none yet, it would never
// find a sound server that starts later, so wait until there is one. If the output was set by hand,
// for example to record a game, neither a card nor a server is needed.
ALCcontext* OpenSoundCard() {
    static std::atomic<bool> mayChoose = false;
    if (!mayChoose)
        mayChoose =
            std::getenv("ALSOFT_CONF") || std::getenv("ALSOFT_DRIVERS") || CanAnythingPlay();
    return mayChoose ? Open(alcOpenDevice(nullptr), nullptr) : nullptr;
}

void Close(ALCcontext* context) {
    ALCdevice* const device = alcGetContextsDevice(context);
    alcDestroyContext(context);
    alcCloseDevice(device);
}

// If the sound server doesn't answer, opening blocks for half a minute. Only the end of the program
// waits for that.
void CloseOnceOpen(std::future<ALCcontext*> opening) {
    static std::future<void> closing;
    closing = std::async(std::launch::async, [late = std::move(opening)]() mutable {
        if (ALCcontext* const context = late.get()) Close(context);
    });
}

struct HeardVoice {
    ALuint source;
    std::shared_ptr<Stream> stream;  // only for long clips
};
}  // namespace

struct Mixer::Parts {
    explicit Parts(Target target) : isMemory(target == Target::Memory) { MakeFeeder(); }

    ~Parts() {
        if (openingContext.valid()) CloseOnceOpen(std::move(openingContext));
        if (context) Close(ReleaseDevice());
    }

    void MakeFeeder() {
        feeder.emplace(isMemory ? StreamFeeder::By::Caller : StreamFeeder::By::Thread,
                       [this] { return IsConnected(); });
    }

    ALCdevice* Device() const { return alcGetContextsDevice(context); }

    // Releases everything that belongs to the device, because it can't be used with the next one.
    // Returns the context, which the caller must close.
    ALCcontext* ReleaseDevice() {
        feeder->Stop();
        voices.clear();
        fading.clear();
        buffers.clear();
        alcMakeContextCurrent(nullptr);
        return std::exchange(context, nullptr);
    }

    void Use(ALCcontext* opened) {
        context = opened;
        if (!context) {
            nextTry = RealTime() + secondsBetweenTries;
            if (!isSilenceTold.exchange(true))
                Log::Warning(mixerLog, "There is no sound device, so the game is silent");
            return;
        }
        isGone = isSilenceTold = false;
        alcMakeContextCurrent(context);
        if (paused) alcDevicePauseSOFT(Device());
    }

    bool IsReady() {
        constexpr std::chrono::seconds atOnce(0);
        if (openingContext.valid() && openingContext.wait_for(atOnce) == std::future_status::ready)
            Use(openingContext.get());
        if (context && !isGone && IsConnected()) return true;
        if (!openingContext.valid() && RealTime() >= nextTry) OpenAgain();
        return false;
    }

    // Closing a device can take a while, too, so that also happens on another thread.
    void OpenAgain() {
        ALCcontext* const old = context ? ReleaseDevice() : nullptr;
        if (old) MakeFeeder();
        openingContext = std::async(std::launch::async, [old] {
            if (old) Close(old);
            return OpenSoundCard();
        });
    }

    bool IsConnected() {  // also called on the feeder's thread
        ALCint connected = 0;
        alcGetIntegerv(Device(), ALC_CONNECTED, 1, &connected);
        if (!connected && !isGone.exchange(true)) {
            isSilenceTold = true;
            Log::Warning(
                mixerLog,
                "The sound device was disconnected. The game is silent until it finds one");
        }
        return connected;
    }

    double Now() const { return isMemory ? double(rendered) / memoryRate : RealTime(); }

    const HeardVoice* Find(Voice voice) const {
        const auto found = voices.find(voice);
        return found == voices.end() ? nullptr : &found->second;
    }

    void Release(Voice voice) {
        const auto found = voices.extract(voice);
        if (!found) return;
        if (const HeardVoice& heard = found.mapped(); heard.stream)
            feeder->Remove(heard.stream);
        else
            alDeleteSources(1, &heard.source);
    }

    void ReleaseFaded() {
        while (!fading.empty() && fading.front().until <= Now()) {
            Release(fading.front().voice);
            fading.pop_front();
        }
    }

    ALuint BufferOf(const SoundClip& clip) {
        const auto [found, isNew] = buffers.try_emplace(clip.number);
        if (isNew) {
            alGenBuffers(1, &found->second);
            alBufferData(found->second, clip.channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16,
                         clip.samples.data(), ALsizei(clip.samples.size() * sizeof(std::int16_t)),
                         clip.rate);
        }
        return found->second;
    }

    std::future<ALCcontext*> openingContext;
    ALCcontext* context = nullptr;
    std::map<std::uint64_t, ALuint> buffers;  // by the number of the clip
    bool paused = false;
    const bool isMemory;
    std::int64_t rendered = 0;  // samples so far, for Target::Memory
    double nextTry = 0;
    std::atomic<bool> isGone = false, isSilenceTold = false;

    std::optional<StreamFeeder> feeder;
    std::map<Voice, HeardVoice> voices;
    unsigned lastVoice = 0;
    struct Fading {
        Voice voice;
        double until;
    };
    std::deque<Fading> fading;  // cutting them off at once would click
};

void Mixer::SetUp(const char* program) {
    setenv("PULSE_PROP_OVERRIDE_application.name", program, 0);  // shown in volume controls
    setenv("ALSOFT_LOGLEVEL", "0", 0);
    AddOpenAlSettings();
}

Mixer::Mixer(Target target) : parts_(std::make_unique<Parts>(target)) {
    if (target == Target::SoundCard) {
        SilenceAlsa();
        parts_->openingContext = std::async(std::launch::async, OpenSoundCard);
    } else {
        constexpr ALCint form[] = {ALC_FORMAT_CHANNELS_SOFT,
                                   ALC_MONO_SOFT,
                                   ALC_FORMAT_TYPE_SOFT,
                                   ALC_FLOAT_SOFT,
                                   ALC_FREQUENCY,
                                   memoryRate,
                                   0};
        parts_->Use(Open(alcLoopbackOpenDeviceSOFT(nullptr), form));
    }
    current_ = this;
}

Mixer::~Mixer() { current_ = nullptr; }

Voice Mixer::Start(const SoundClip& clip, float time, const VoiceSettings& settings) {
    if (!parts_->IsReady()) return Voice::None;
    alGetError();
    ALuint source = 0;
    alGenSources(1, &source);
    if (alGetError() != AL_NO_ERROR) return Voice::None;  // too many sounds at once
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
    const auto voice = Voice(++parts_->lastVoice);
    HeardVoice& heard = parts_->voices[voice];
    heard.source = source;
    if (clip.IsStreamed()) {
        heard.stream = std::make_shared<Stream>(source, clip, time, settings.loop);
        Change(voice, settings);
        parts_->feeder->Add(heard.stream);
        return voice;
    }
    alSourcei(source, AL_BUFFER, ALint(parts_->BufferOf(clip)));
    Change(voice, settings);
    alSourcef(source, AL_SEC_OFFSET, time);
    alSourcePlay(source);
    return voice;
}

bool Mixer::IsAudible(Voice voice) const { return !parts_->isGone && parts_->Find(voice); }

void Mixer::Change(Voice voice, const VoiceSettings& settings) {
    const HeardVoice* const heard = parts_->Find(voice);
    if (!heard) return;
    alSourcef(heard->source, AL_GAIN, std::clamp(settings.volume, 0.f, 1.f));
    alSourcef(heard->source, AL_PITCH, settings.pitch);
    if (heard->stream)
        heard->stream->SetLoops(settings.loop);
    else
        alSourcei(heard->source, AL_LOOPING, settings.loop);
}

void Mixer::Pause(Voice voice, bool paused) {
    const HeardVoice* const heard = parts_->Find(voice);
    if (!heard) return;
    if (heard->stream)
        heard->stream->Pause(paused);
    else
        (paused ? alSourcePause : alSourcePlay)(heard->source);
}

void Mixer::End(Voice voice) {
    const HeardVoice* const heard = parts_->Find(voice);
    if (!heard) return;
    alSourcef(heard->source, AL_GAIN, 0);
    parts_->fading.push_back({voice, parts_->Now() + secondsToFade});
    parts_->ReleaseFaded();
}

void Mixer::PauseAll(bool paused) {
    parts_->paused = paused;
    if (!parts_->IsReady()) return;
    (paused ? alcDevicePauseSOFT : alcDeviceResumeSOFT)(parts_->Device());
}

std::vector<float> Mixer::Render(int samples) {
    std::vector<float> mix(std::size_t(samples), 0);
    constexpr int part = 4096;  // less than streams have ready
    for (int done = 0; done < samples; done += part) {
        parts_->feeder->Feed();
        alcRenderSamplesSOFT(parts_->Device(), &mix[std::size_t(done)],
                             std::min(part, samples - done));
    }
    parts_->rendered += samples;
    return mix;
}
