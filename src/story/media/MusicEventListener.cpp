/*
 * Turns events of the main flow, levels, minigames and scenes into requests for music. The
 * constructor connects a handler to each event and keeps the connections. A handler picks a member
 * of FlowMusicDefinitions, and Play looks it up and passes it to the music controller with a fixed
 * fade. The handlers share one flag, isBeforeLevel_, which tells a session that is left early from
 * one whose attempt has begun.
 */
#include "MusicEventListener.h"

#include "AudioAssets.h"
#include "IMusicController.h"
#include "SoundActions.h"
#include "board/view/testing/ILevelTestingEvents.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"
#include "mainflow/IMainFlowEvents.h"
#include "minigames/frame/IMinigameFlowEvents.h"
#include "story/cutscenes/Cutscene.h"
#include "story/media/video/FullScreenVideoActionData.h"
#include "story/tasks/flow/IPlayCutsceneEvents.h"

#include <utility>

MusicEventListener::MusicEventListener(IMusicController& musicController,
                                       const IAudioAssets& audioAssets,
                                       ILevelSessionEvents& levelSessionEvents,
                                       ILevelTestingEvents& levelTestingEvents,
                                       IPlayCutsceneEvents& playCutsceneEvents,
                                       IMainFlowEvents& mainFlowEvents,
                                       IMinigameFlowEvents& minigameFlowEvents)
    : musicController_(musicController), audioAssets_(audioAssets) {
    // Takes and ignores any arguments, so the same handler fits events that pass different data,
    // and can also be called with none.
    const auto playMain = [this](const auto&...) { Play(&FlowMusicDefinitions::MainFlowMusic); };
    const auto playLevel = [this](const auto&...) { Play(&FlowMusicDefinitions::PlayLevelMusic); };
    connections_.push_back(mainFlowEvents.MainFlowResumed.Connect(playMain));
    connections_.push_back(minigameFlowEvents.FlowStarted.Connect(
        [this](const IFlow&) { Play(&FlowMusicDefinitions::MinigameMusic); }));
    const auto playSession = [this](const ILevelSessionData& session) {
        Play(FlowContextMatching::IsNightmareLevel(session.Context())
                 ? &FlowMusicDefinitions::DreamMusic
                 : &FlowMusicDefinitions::PlayLevelMusic);
    };
    connections_.push_back(
        levelSessionEvents.SessionStarted.Connect([this, playSession](const auto& session) {
            // Stays set until the attempt starts or the level is destroyed, whichever comes first.
            isBeforeLevel_ = true;
            playSession(session);
        }));
    connections_.push_back(
        levelSessionEvents.AttemptStarted.Connect([this, playSession](const auto& session) {
            // The request that follows is usually for the track that SessionStarted chose, and the
            // player lets that one continue.
            isBeforeLevel_ = false;
            playSession(session);
        }));
    // Plays the main music again if the player leaves a session before its attempt. MainFlowResumed
    // isn't raised then if the main screen has stayed open.
    connections_.push_back(levelSessionEvents.LevelWillBeDestroyed.Connect([this, playMain] {
        // Reading the flag also clears it. If the session is left before its attempt, it's true
        // and the main music starts. After an attempt it's false, and this handler leaves the
        // music alone.
        if (std::exchange(isBeforeLevel_, false)) playMain();
    }));
    connections_.push_back(levelTestingEvents.LevelStarted.Connect(playLevel));
    connections_.push_back(playCutsceneEvents.CutsceneStarted.Connect(
        [this](const PlayCutsceneEventData& data) { CutsceneStarted(data); }));
    // The main music follows every completed scene, also one that brought its own track.
    connections_.push_back(playCutsceneEvents.CutsceneCompleted.Connect(playMain));
}

void MusicEventListener::Play(Choice choice) {
    constexpr float fadeDuration = 0.5f;
    // Without definitions, nothing is requested and the current music goes on.
    if (const FlowMusicDefinitions* const music = audioAssets_.GetFlowMusicDefinitions())
        musicController_.Play(music->*choice, fadeDuration);
}

// Plays the usual music of scenes, unless the scene contains a film or music of its own.
void MusicEventListener::CutsceneStarted(const PlayCutsceneEventData& data) {
    // If the event has no cutscene, the music isn't changed either.
    if (data.cutscene && !data.cutscene->GetFirstActionOfType<MusicActionData>() &&
        !data.cutscene->GetFirstActionOfType<FullScreenVideoActionData>())
        Play(&FlowMusicDefinitions::CutsceneMusic);
}
