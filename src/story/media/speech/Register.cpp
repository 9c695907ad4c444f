#include "SpeechLines.h"
#include "TextToSpeech.h"
#include "boot/di/Container.h"
#include "engine/node/content_check.h"
#include "engine/sound/source.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "story/media/IAudioSettings.h"

#include <algorithm>

namespace {
class SpeechCommands {
public:
    SpeechCommands(Commands& commands, ITextToSpeechAudioLoader& loader,
                   const IAudioSettings& settings)
        : commands_(commands), loader_(loader), settings_(settings) {
        commands.Add("Speech.Say", "Plays a spoken line with this voice", {{"voice"}, {"text"}},
                     [this](std::string voice, RestOfLine text) {
                         return SpeakLine(std::move(voice), std::move(text.text));
                     });
    }

private:
    static int VersionOfLine(const std::string& voice, const std::string& text) {
        const auto* const known = Templates::Current().FindData<SpeechLines>(SpeechLines::path);
        const SpeechLine line{voice, text};
        if (!known) return line.version;
        const auto found = std::ranges::find_if(known->lines, [&](const SpeechLine& one) {
            return one.voice == voice && one.text == text;
        });
        return found == known->lines.end() ? line.version : found->version;
    }

    Routine SpeakLine(std::string voice, std::string text) {
        const EnumeratorResult<std::shared_ptr<const SoundClip>> clip;
        co_yield loader_.LoadAudio(voice, text, VersionOfLine(voice, text), clip);
        if (!clip.value)
            co_return commands_.Fail(
                Format("There is no recording of {0} saying \"{1}\"", voice, text));
        SoundSource source;
        source.SetClip(clip.value.get());
        source.SetVolume(settings_.IsAllowedToPlaySoundEffects() ? 1 : 0);
        source.Play();
        while (source.IsPlaying()) co_yield NextStep;
    }

    Commands& commands_;
    ITextToSpeechAudioLoader& loader_;
    const IAudioSettings& settings_;
};
}  // namespace

void RegisterTextToSpeech(Container& c) {
    constexpr auto speech = "TextToSpeechSystem";
    c.Add<TextToSpeechSystem, ICloudStorage, CloudUrlGetter, IWebRequestFactory>(speech);
    c.Provides(speech, &TextToSpeechSystem::audioLoader).As<ITextToSpeechAudioLoader>();
    c.Provides(speech, &TextToSpeechSystem::fileCache).As<IFileCache>();
    c.AddClass<SpeechCommands, Commands, ITextToSpeechAudioLoader, IAudioSettings>(
        "SpeechCommands");
}

void RegisterTextToSpeechData() { RegisterData<SpeechLines>(SpeechLines::path); }
