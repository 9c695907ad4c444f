/*
 * Adds console commands that print, log and play sounds. The constructor registers a handler for
 * each command. The ones that play an effect or a track load the asset first, to report an unknown
 * name, and then take the same path as scenes. The log consists of event connections in log_, and
 * lasts until that list is cleared. The handlers refer to this object and to the services passed
 * in, so these must exist for as long as the commands can be used.
 */
#include "SoundCommands.h"

#include "AudioPlayerFactory.h"
#include "IMusicController.h"
#include "ISoundActionUtility.h"
#include "ISoundAssetLoader.h"
#include "foundation/console/commands.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"
#include "liveops/ads/IMusicControlProvider.h"
#include "liveops/outreach/IHapticFeedback.h"
#include "ui/sounds/SoundEffectAsset.h"

namespace {
// These names are the words to type after a command.
NAMED_ENUM(SoundSwitch, on, off)
}

SoundCommands::SoundCommands(Commands& commands, IAudioPlayerFactory& playerFactory,
                             ManagedMusicPlayer& musicPlayer, ISoundAssetLoader& assetLoader,
                             ISoundActionUtility& soundActionUtility,
                             IMusicController& musicController, IMusicControlProvider& musicControl,
                             IHapticFeedbackEvents& hapticFeedback)
    : commands_(commands),
      playerFactory_(playerFactory),
      musicPlayer_(musicPlayer),
      assetLoader_(assetLoader),
      soundActionUtility_(soundActionUtility),
      hapticFeedback_(hapticFeedback) {
    commands.Add("Sound.Print", "Prints the music that is playing, with its volume",
                 [this] { PrintMusic(); });
    commands.Add("Sound.Log", "Prints each sound as it begins, with the seconds since this command",
                 {{"switch"}}, [this](SoundSwitch log) {
                     // Cleared for "on" as well, so switching the log on twice doesn't print each
                     // sound twice.
                     log_.clear();
                     if (log == SoundSwitch::on) StartLog();
                 });
    commands.Add("Sound.Effect",
                 "Plays a sound effect, as scenes do, and may lower the music meanwhile",
                 {{"name"}, {"duck"}}, [this](std::string name, std::optional<SoundSwitch> duck) {
                     // If duck is left out, the optional is empty and doesn't equal on, so the
                     // music isn't lowered.
                     return PlayEffect(std::move(name), duck == SoundSwitch::on);
                 });
    commands.Add("Sound.Music", "Changes the music, as scenes do", {{"name"}, {"seconds"}},
                 [this](std::string name, std::optional<float> seconds) {
                     // Half a second is also the default fade of music in scenes.
                     return PlayMusic(std::move(name), seconds.value_or(0.5f));
                 });
    commands.Add("Sound.Duck", "Lowers the music for a while", {{"seconds"}, {"volume"}},
                 [&musicController](float seconds, float volume) {
                     musicController.DuckVolume(seconds, volume);
                 });
    commands.Add("Sound.Silence", "Silences the music, as ads do", {{"switch"}},
                 [&musicControl](SoundSwitch silence) {
                     silence == SoundSwitch::on ? musicControl.PauseMusic()
                                                : musicControl.ResumeMusic();
                 });
}

void SoundCommands::PrintMusic() const {
    for (const auto& [music, player] : musicPlayer_.Tracks())
        if (const SoundSource* const source = player->Source())
            PrintLine(Format("music {0} {1:F2}", music->Name(), source->Settings().volume));
}

Routine SoundCommands::PlayEffect(std::string name, bool duck) {
    EnumeratorResult<const SoundEffectAsset*> known;
    // The name is copied, not moved, because the message and the playback below still need it.
    co_yield assetLoader_.LoadSoundEffectAsset(name, known);
    // The utility ignores unknown names without a word, so the error has to be raised here.
    if (!known.value) co_return commands_.Fail("There is no sound effect \"" + name + "\"");
    co_yield soundActionUtility_.PlaySound(name, duck);
}

Routine SoundCommands::PlayMusic(std::string name, float fadeDuration) {
    EnumeratorResult<const MusicAsset*> known;
    co_yield assetLoader_.LoadMusicAsset(name, known);
    if (!known.value) co_return commands_.Fail("There is no music \"" + name + "\"");
    co_yield soundActionUtility_.PlayMusic(name, fadeDuration);
}

void SoundCommands::StartLog() {
    logStart_ = frameClock.time;
    // Each effect player has its own event, so it's connected when the player is created. Players
    // created before the log was switched on aren't followed.
    log_.push_back(playerFactory_.PlayerCreated.Connect([this](ISoundEffectPlayer& player) {
        log_.push_back(player.EffectPlayed.Connect(
            [this](const SoundEffectAsset& sound) { Log("effect", sound.EffectName()); }));
    }));
    log_.push_back(musicPlayer_.TrackStarted.Connect(
        [this](const MusicAsset& music) { Log("music", music.Name()); }));
    log_.push_back(hapticFeedback_.PatternStarted.Connect(
        [this](HapticFeedbackType type) { Log("vibration", NameOfChoice(type)); }));
}

void SoundCommands::Log(std::string_view kind, std::string_view name) const {
    // If the log started at 12.5, an effect at 14.75 is printed with 2.25.
    PrintLine(Format("{0:F2} {1} {2}", frameClock.time - logStart_, kind, name));
}
