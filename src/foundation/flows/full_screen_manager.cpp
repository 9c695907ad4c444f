#include "full_screen_manager.h"

#include <algorithm>
#include <stdexcept>

Routine FullScreenManager::ChangeTo(std::shared_ptr<IFullScreenOwner> next) {
    const ChangeInfo info{top_, next};
    co_yield PreChange.InvokeAll(info);
    co_yield transition_.TransitionOut();
    if (top_) {
        top_->ScreenLost();
        if (top_ == next) co_yield NextStep;
    }
    transition_.FullyOut();
    top_ = next;
    co_yield MidChange.InvokeAll(info);
    if (top_) co_yield top_->ScreenAcquired();
    co_yield transition_.TransitionIn();
    co_yield PostChange.InvokeAll(info);
    if (top_) top_->ScreenReady();
}

Routine FullScreenManager::Push(std::shared_ptr<IFullScreenOwner> owner) {
    stack_.push_back(owner);
    co_yield ChangeTo(std::move(owner));
}

Routine FullScreenManager::Pop() {
    if (top_) co_yield ChangeTo(RemoveTop());
}

Routine FullScreenManager::ChangeToSameScreen() { co_yield ChangeTo(top_); }

void FullScreenManager::ForgetOwners() {
    top_ = nullptr;
    stack_.clear();
}

void FullScreenManager::PushInstantly(std::shared_ptr<IFullScreenOwner> owner) {
    stack_.push_back(owner);
    ChangeInstantly(std::move(owner));
}

void FullScreenManager::PopInstantly() {
    if (top_) ChangeInstantly(RemoveTop());
}

// Removes the top (the lower entry, if it's there twice) and returns the next owner.
std::shared_ptr<IFullScreenOwner> FullScreenManager::RemoveTop() {
    if (const auto found = std::ranges::find(stack_, top_); found != stack_.end())
        stack_.erase(found);
    return stack_.empty() ? nullptr : stack_.back();
}

void FullScreenManager::ChangeInstantly(std::shared_ptr<IFullScreenOwner> next) {
    if (top_) top_->ScreenLost();
    transition_.FullyOut();
    top_ = std::move(next);
    if (top_) AcquireInstantly();
}

void FullScreenManager::AcquireInstantly() {
    instant_.Start(top_->ScreenAcquired());
    instant_.StepUntilTerminated();
    top_->ScreenReady();
}

void FullScreenManager::PrepareStackWithoutNotifications(
    std::vector<std::shared_ptr<IFullScreenOwner>> owners) {
    if (owners.empty()) throw std::invalid_argument("The screen needs an owner");
    stack_ = std::move(owners);
    top_ = stack_.back();
}

void FullScreenManager::PrepareStackImmediately(
    std::vector<std::shared_ptr<IFullScreenOwner>> owners) {
    PrepareStackWithoutNotifications(std::move(owners));
    AcquireInstantly();
}
