// Gives each part of the game its music.
#pragma once
#include "FlowMusicDefinitions.h"
#include "foundation/events/event.h"

struct IAudioAssets;
struct ILevelSessionEvents;
struct ILevelTestingEvents;
struct IMainFlowEvents;
struct IMinigameFlowEvents;
struct IMusicController;
struct IPlayCutsceneEvents;
struct PlayCutsceneEventData;

// Keeps references to the controller and the assets, so both must outlive it.
class MusicEventListener {
public:
    MusicEventListener(IMusicController& musicController, const IAudioAssets& audioAssets,
                       ILevelSessionEvents& levelSessionEvents,
                       ILevelTestingEvents& levelTestingEvents,
                       IPlayCutsceneEvents& playCutsceneEvents, IMainFlowEvents& mainFlowEvents,
                       IMinigameFlowEvents& minigameFlowEvents);

private:
    using Choice = Music FlowMusicDefinitions::*;
    // The definitions are looked up at each call, so they may become available after construction.
    void Play(Choice choice);
    void CutsceneStarted(const PlayCutsceneEventData& data);

    IMusicController& musicController_;
    const IAudioAssets& audioAssets_;
    bool isBeforeLevel_ = false;  // a session has started, but its attempt hasn't
    // The handlers use the members above. As the last member, the list is destroyed first, while
    // those still exist.
    std::vector<Connection> connections_;
};
