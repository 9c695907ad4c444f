// When frames come, and how much time each of them brings.
#pragma once
#include <functional>
#include <optional>

class FramePace {
public:
    // With a step every frame is so long, and nobody waits.
    explicit FramePace(std::optional<double> step);

    // Waits until it is time and writes the frame's clock.
    void NextFrame(int targetFrameRate);
    // Calls once for each fixed step that is due in this frame.
    void FixedSteps(const std::function<void()>& call);
    // The time since the last frame belongs to nobody: the program was paused.
    void Skip();

private:
    double TimeOfFrame(int targetFrameRate);

    const std::optional<double> step_;
    double lastStart_;  // in real time
    double due_ = 0;    // game time that no fixed step has used yet
};
