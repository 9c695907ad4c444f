// Passes the screen from owner to owner.
#pragma once
#include "foundation/fibers/fiber.h"
#include "full_screen.h"

class FullScreenManager : public IFullScreenManager {
public:
    explicit FullScreenManager(IFullScreenTransition& transition) : transition_(transition) {}

    std::shared_ptr<IFullScreenOwner> Top() const override { return top_; }
    Routine Push(std::shared_ptr<IFullScreenOwner> owner) override;
    Routine Pop() override;
    void PushInstantly(std::shared_ptr<IFullScreenOwner> owner) override;
    void PopInstantly() override;
    Routine ChangeToSameScreen() override;
    void ForgetOwners() override;

    // Sets the owners, the last one on top, without notifying anyone. PrepareStackImmediately also
    // gives the screen to the top.
    void PrepareStackWithoutNotifications(std::vector<std::shared_ptr<IFullScreenOwner>> owners);
    void PrepareStackImmediately(std::vector<std::shared_ptr<IFullScreenOwner>> owners);

private:
    Routine ChangeTo(std::shared_ptr<IFullScreenOwner> next);
    void ChangeInstantly(std::shared_ptr<IFullScreenOwner> next);
    void AcquireInstantly();
    std::shared_ptr<IFullScreenOwner> RemoveTop();

    IFullScreenTransition& transition_;
    std::vector<std::shared_ptr<IFullScreenOwner>> stack_;  // the last one is normally the top
    std::shared_ptr<IFullScreenOwner> top_;
    Fiber instant_{FiberBucket::Manual};
};

struct FullScreenSystem {
    explicit FullScreenSystem(IFullScreenTransition& transition)
        : fullScreenManager(std::make_unique<FullScreenManager>(transition)) {}
    std::unique_ptr<IFullScreenManager> fullScreenManager;
};
