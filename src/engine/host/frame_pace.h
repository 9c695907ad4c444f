// Decides when frames start and how much time passes in each of them.
#pragma once
#include <functional>
#include <optional>

class FramePace {
public:
    // With a step, every frame has this length in seconds, and NextFrame doesn't wait.
    explicit FramePace(std::optional<double> step);

    // Waits until the frame is due, and updates frameClock.
    void NextFrame(int targetFrameRate);
    // Calls the function once for each fixed step that is due in this frame.
    void RunFixedSteps(const std::function<void()>& call);
    // Call this after a pause, so that the time since the last frame doesn't count.
    void Skip();

private:
    double WaitForFrame(int targetFrameRate);

    const std::optional<double> fixedStep_;
    double lastStart_;  // in real time
    double due_ = 0;    // game time that no fixed step has used yet
};
