// The frame loop reports each stage as it begins: IFrameStages::NotifyBegan("Layout").
#pragma once
#include <string_view>

struct IFrameStages {
    virtual ~IFrameStages() = default;
    virtual void StageBegan(std::string_view stage) = 0;
    static constexpr std::string_view first = "Wait";  // the stage that begins each frame

    static void NotifyBegan(std::string_view stage) {
        if (listener) listener->StageBegan(stage);
    }
    static inline IFrameStages* listener = nullptr;
};
