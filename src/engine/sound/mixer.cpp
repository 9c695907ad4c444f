#include "mixer.h"

#include "clip.h"
#include "foundation/log/log.h"
#include "foundation/time/clock.h"
#include "stream.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <deque>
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
constexpr double secondsToFade = 0.1;  // enough for the device to blend in a change of volume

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
    explicit Parts(Target target)
        : isMemory(target == Target::Memory),
          feeder(isMemory ? StreamFeeder::By::Caller : StreamFeeder::By::Thread,
                 [this] { return IsConnected(); }) {}

    ~Parts() {
        if (opening.valid()) context = opening.get();
        if (!context) return;
        feeder.Stop();
        streams.clear();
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
        return context && IsConnected();
    }

    bool IsConnected() {  // for the feeder's thread as well
        ALCint connected = 0;
        alcGetIntegerv(Device(), ALC_CONNECTED, 1, &connected);
        if (!connected && !isGone.exchange(true))
            Log::Warning(mixerLog, "The sound device has gone: the game is silent");
        return connected;
    }

    double Now() const { return isMemory ? double(rendered) / memoryRate : RealTime(); }

    void Release(Voice voice) {
        if (const auto stream = streams.extract(voice)) {
            feeder.Remove(stream.mapped());
            return;
        }
        const ALuint source = SourceOf(voice);
        alDeleteSources(1, &source);
    }

    void ReleaseFaded() {
        while (!fading.empty() && fading.front().until <= Now()) {
            Release(fading.front().voice);
            fading.pop_front();
        }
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
    const bool isMemory;
    std::int64_t rendered = 0;  // samples of the memory's mix
    std::atomic<bool> isGone = false;

    StreamFeeder feeder;
    std::map<Voice, std::shared_ptr<Stream>> streams;
    struct Fading {
        Voice voice;
        double until;
    };
    std::deque<Fading> fading;  // cut off at once they would click
};

Mixer::Mixer(Target target) : parts_(std::make_unique<Parts>(target)) {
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
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
    const auto voice = Voice(source);
    if (clip.IsStreamed()) {
        const auto stream = std::make_shared<Stream>(source, clip, time, settings.loop);
        parts_->streams.emplace(voice, stream);
        Change(voice, settings);
        parts_->feeder.Add(stream);
        return voice;
    }
    alSourcei(source, AL_BUFFER, ALint(parts_->BufferOf(clip)));
    Change(voice, settings);
    alSourcef(source, AL_SEC_OFFSET, time);
    alSourcePlay(source);
    return voice;
}

void Mixer::Change(Voice voice, const VoiceSettings& settings) {
    if (voice == Voice::None) return;
    alSourcef(SourceOf(voice), AL_GAIN, std::clamp(settings.volume, 0.f, 1.f));
    alSourcef(SourceOf(voice), AL_PITCH, settings.pitch);
    if (const auto stream = parts_->streams.find(voice); stream != parts_->streams.end())
        stream->second->SetLoops(settings.loop);
    else
        alSourcei(SourceOf(voice), AL_LOOPING, settings.loop);
}

void Mixer::Pause(Voice voice, bool paused) {
    if (voice == Voice::None) return;
    if (const auto stream = parts_->streams.find(voice); stream != parts_->streams.end())
        stream->second->Pause(paused);
    else
        (paused ? alSourcePause : alSourcePlay)(SourceOf(voice));
}

void Mixer::End(Voice voice) {
    if (voice == Voice::None) return;
    alSourcef(SourceOf(voice), AL_GAIN, 0);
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
        parts_->feeder.Feed();
        alcRenderSamplesSOFT(parts_->Device(), &mix[std::size_t(done)],
                             std::min(part, samples - done));
    }
    parts_->rendered += samples;
    return mix;
}
