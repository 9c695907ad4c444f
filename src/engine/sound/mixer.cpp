#include "mixer.h"

#include "clip.h"
#include "foundation/log/log.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <dlfcn.h>
#include <future>
#include <map>

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

namespace {
constexpr LogCategory mixerLog{"Sound"};
constexpr int memoryRate = 44100;

void Ignore(const char*, int, const char*, int, const char*, ...) {}

// The libraries below write a dozen lines about a missing sound card: ours is enough.
void Hush() {
    setenv("ALSOFT_LOGLEVEL", "0", 0);
    void* const alsa = dlopen("libasound.so.2", RTLD_LAZY);
    void* const setHandler = alsa ? dlsym(alsa, "snd_lib_error_set_handler") : nullptr;
    if (setHandler) reinterpret_cast<int (*)(decltype(&Ignore))>(setHandler)(Ignore);
}

ALCcontext* Open(ALCdevice* device, const ALCint* attributes) {
    ALCcontext* const context = device ? alcCreateContext(device, attributes) : nullptr;
    if (device && !context) alcCloseDevice(device);
    return context;
}

ALCcontext* OpenSoundCard() {
    ALCcontext* const context = Open(alcOpenDevice(nullptr), nullptr);
    if (!context) Log::Warning(mixerLog, "There is no sound device: the game is silent");
    return context;
}

ALuint SourceOf(Voice voice) { return ALuint(voice); }
}  // namespace

struct Mixer::Parts {
    ~Parts() {
        if (opening.valid()) context = opening.get();
        if (!context) return;
        ALCdevice* const device = Device();
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(context);
        alcCloseDevice(device);
    }

    ALCdevice* Device() const { return alcGetContextsDevice(context); }

    void Use(ALCcontext* opened) {
        context = opened;
        if (!context) return;
        alcMakeContextCurrent(context);
        if (paused) alcDevicePauseSOFT(Device());
    }

    bool IsReady() {
        constexpr std::chrono::seconds atOnce(0);
        if (opening.valid() && opening.wait_for(atOnce) == std::future_status::ready)
            Use(opening.get());
        return context != nullptr;
    }

    ALuint BufferOf(const SoundClip& clip) {
        const auto [found, isNew] = buffers.try_emplace(&clip);
        if (isNew) {
            alGenBuffers(1, &found->second);
            alBufferData(found->second, clip.channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16,
                         clip.samples.data(), ALsizei(clip.samples.size() * sizeof(std::int16_t)),
                         clip.rate);
        }
        return found->second;
    }

    std::future<ALCcontext*> opening;
    ALCcontext* context = nullptr;
    std::map<const SoundClip*, ALuint> buffers;
    bool paused = false;
};

Mixer::Mixer(Target target) : parts_(std::make_unique<Parts>()) {
    if (target == Target::SoundCard) {
        Hush();
        parts_->opening = std::async(std::launch::async, OpenSoundCard);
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
    if (alGetError() != AL_NO_ERROR) return Voice::None;  // more than can be told apart
    alSourcei(source, AL_BUFFER, ALint(parts_->BufferOf(clip)));
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
    Change(Voice(source), settings);
    Seek(Voice(source), time);
    alSourcePlay(source);
    return Voice(source);
}

void Mixer::Change(Voice voice, const VoiceSettings& settings) {
    if (voice == Voice::None) return;
    alSourcef(SourceOf(voice), AL_GAIN, std::clamp(settings.volume, 0.f, 1.f));
    alSourcef(SourceOf(voice), AL_PITCH, settings.pitch);
    alSourcei(SourceOf(voice), AL_LOOPING, settings.loop);
}

void Mixer::Seek(Voice voice, float time) {
    if (voice != Voice::None) alSourcef(SourceOf(voice), AL_SEC_OFFSET, time);
}
void Mixer::Pause(Voice voice) {
    if (voice != Voice::None) alSourcePause(SourceOf(voice));
}
void Mixer::Resume(Voice voice) {
    if (voice != Voice::None) alSourcePlay(SourceOf(voice));
}
void Mixer::End(Voice voice) {
    const ALuint source = SourceOf(voice);
    if (voice != Voice::None) alDeleteSources(1, &source);
}

void Mixer::PauseAll(bool paused) {
    parts_->paused = paused;
    if (!parts_->IsReady()) return;
    (paused ? alcDevicePauseSOFT : alcDeviceResumeSOFT)(parts_->Device());
}

std::vector<float> Mixer::Render(int samples) {
    std::vector<float> mix(std::size_t(samples), 0);
    alcRenderSamplesSOFT(parts_->Device(), mix.data(), samples);
    return mix;
}
