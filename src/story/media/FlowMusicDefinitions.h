// The music for each part of the game.
#pragma once
#include "ui/sounds/SoundEffectAsset.h"

struct FlowMusicDefinitions {
    static constexpr const char* path = "LumoraAudio/FlowMusicDefinitions";
    // MusicEventListener chooses among these by pointer to member, so the ones it uses must stay
    // direct members of type Music. It uses all but BootMusic.
    Music BootMusic, MainFlowMusic, CutsceneMusic, PlayLevelMusic, MinigameMusic, DreamMusic;

    void Members(MemberList& m) {
        m("BootMusic", BootMusic);
        m("MainFlowMusic", MainFlowMusic);
        m("CutsceneMusic", CutsceneMusic);
        m("PlayLevelMusic", PlayLevelMusic);
        m("MinigameMusic", MinigameMusic);
        m("DreamMusic", DreamMusic);
    }
};
