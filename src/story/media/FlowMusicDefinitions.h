// Which piece of music belongs to which part of the game, by name.
#pragma once
#include "foundation/records/members.h"

#include <string>

struct FlowMusicDefinitions {
    static constexpr const char* path = "LumoraAudio/FlowMusicDefinitions";
    std::string BootMusic, MainFlowMusic, CutsceneMusic, PlayLevelMusic;

    void Members(MemberList& m) {
        m("BootMusic", BootMusic);
        m("MainFlowMusic", MainFlowMusic);
        m("CutsceneMusic", CutsceneMusic);
        m("PlayLevelMusic", PlayLevelMusic);
    }
};
