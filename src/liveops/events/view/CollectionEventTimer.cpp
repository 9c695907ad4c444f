#include "CollectionEventTimer.h"

#include "foundation/time/clock.h"
#include "liveops/events/ICollectionEvents.h"
#include "ui/languages/TimeFormattingUtility.h"

#include <algorithm>

void CollectionEventTimer::InjectCollectionEvents(const ICollectionEvents& collectionEvents) {
    collectionEvents_ = &collectionEvents;
    UpdateTimer();
}

void CollectionEventTimer::OnUpdate() {
    timeSinceLastUpdate_ += frameClock.step;
    if (timeSinceLastUpdate_ >= 1 && collectionEvents_) UpdateTimer();
}

void CollectionEventTimer::UpdateTimer() {
    timeSinceLastUpdate_ = 0;
    timer_->Set(TimeFormattingUtility::GetShorthandTime(
        std::max(collectionEvents_->GetTimeLeftForRunningEvent(), TimeSpan())));
}
