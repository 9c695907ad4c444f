// Marks records whose effects outlive their scene. Code that leaves scenes out, such as a jump in
// the story, must apply these effects itself.
#pragma once

struct IHistoryTrackedAction {
    virtual ~IHistoryTrackedAction() = default;
};
