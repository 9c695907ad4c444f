// The commands "Sound.…", which play sounds and print what is playing.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <string>
#include <vector>

class Commands;
class ManagedMusicPlayer;
struct IAudioPlayerFactory;
struct IHapticFeedbackEvents;
struct IMusicControlProvider;
struct IMusicController;
struct ISoundActionUtility;
struct ISoundAssetLoader;

class SoundCommands {
public:
    SoundCommands(Commands& commands, IAudioPlayerFactory& playerFactory,
                  ManagedMusicPlayer& musicPlayer, ISoundAssetLoader& assetLoader,
                  ISoundActionUtility& soundActionUtility, IMusicController& musicController,
                  IMusicControlProvider& musicControl, IHapticFeedbackEvents& hapticFeedback);

private:
    void PrintMusic() const;
    Routine PlayEffect(std::string name, bool duck);
    Routine PlayMusic(std::string name, float fadeDuration);
    void StartLog();
    void Log(std::string_view kind, std::string_view name) const;

    Commands& commands_;
    IAudioPlayerFactory& playerFactory_;
    ManagedMusicPlayer& musicPlayer_;
    ISoundAssetLoader& assetLoader_;
    ISoundActionUtility& soundActionUtility_;
    IHapticFeedbackEvents& hapticFeedback_;

    double logStart_ = 0;
    std::vector<Connection> log_;
};
