// A scene stops, and a film is played over the whole screen. It brings its own sound.
#pragma once
#include "story/actions/CutsceneData.h"

#include <optional>

struct FullScreenVideoActionData : ActionData {
    std::string HDVideoId;                              // a folder of content/Videos
    std::optional<std::string> HDFromResources;         // in its place, a file that ships as it is
    std::string SubtitlesID;                            // nobody reads it
    std::optional<std::string> SubtitlesFromResources;  // "Subtitles/Feast"

    void Members(MemberList& m) override {
        ActionData::Members(m);
        m("hdvideoId", HDVideoId);
        m("hdres", HDFromResources);
        m("subid", SubtitlesID);
        m("subres", SubtitlesFromResources);
    }
};
