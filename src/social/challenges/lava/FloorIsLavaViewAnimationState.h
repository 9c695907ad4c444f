// Remembers the sprint as it was before the last level, so that the player can see what has
// changed. The snapshot is lost when the game restarts.
#pragma once
#include "FloorIsLavaAvatars.h"
#include "foundation/events/event.h"

#include <optional>

struct IBattleRoyaleEvents;

struct FloorIsLavaViewAnimationStateDTO {
    int PreviousProgress = 0, PreviousNumberOfPlayers = 0;
    std::vector<FloorIsLavaAvatar> PreviousAvatars;
};

struct IFloorIsLavaViewAnimationState {
    virtual ~IFloorIsLavaViewAnimationState() = default;
    virtual bool ShouldAnimate() const = 0;
    virtual const FloorIsLavaViewAnimationStateDTO& GetSnapshot() const = 0;
    virtual void ClearSnapshot() = 0;
    virtual void TakeSnapshot() = 0;  // call this before each change that should be shown
};

// Forgets the snapshot when a sprint starts on this device, and when a run starts or ends on it.
class FloorIsLavaViewAnimationState : public IFloorIsLavaViewAnimationState {
public:
    FloorIsLavaViewAnimationState(const IFloorIsLavaAvatarGenerator& avatars,
                                  const IBattleRoyaleProgression& progression,
                                  IBattleRoyaleEvents& events, IBattleRoyaleActivator& activator);

    bool ShouldAnimate() const override { return currentState_.has_value(); }
    const FloorIsLavaViewAnimationStateDTO& GetSnapshot() const override { return *currentState_; }
    void ClearSnapshot() override { currentState_.reset(); }
    void TakeSnapshot() override;

private:
    const IFloorIsLavaAvatarGenerator& avatars_;
    const IBattleRoyaleProgression& progression_;
    std::optional<FloorIsLavaViewAnimationStateDTO> currentState_;
    const Connection sprintStarted_, runBegan_, runEnded_;
};
