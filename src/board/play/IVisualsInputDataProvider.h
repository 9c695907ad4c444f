// The view of a board on which a recording is played.
#pragma once

struct SwapInputInfo;

struct IVisualsInputDataProvider {
    virtual ~IVisualsInputDataProvider() = default;
    virtual bool CanAcceptInput() const = 0;
    virtual void ShowInput(const SwapInputInfo& input) = 0;  // the board is about to play it
};
