// Pauses the scene while a full-screen film plays. The film has its own sound.
#pragma once
#include "story/actions/CutsceneData.h"

#include <optional>

struct FullScreenVideoActionData : ActionData {
    std::string HDVideoId;                              // a folder in content/Videos
    std::optional<std::string> HDFromResources;         // replaces HDVideoId: a file below content/
    std::string SubtitlesID;                            // unused
    std::optional<std::string> SubtitlesFromResources;  // such as "Subtitles/Feast"

    void Members(MemberList& m) override {
        ActionData::Members(m);
        m("hdvideoId", HDVideoId);
        m("hdres", HDFromResources);
        m("subid", SubtitlesID);
        m("subres", SubtitlesFromResources);
    }
};
