/*
 * Hands the attempt of the current session to the goal widget, so the session's data must contain
 * an ILevelPlayStateReader and Members must have bound the widget before Initialize runs.
 */
#include "CollectGoalPanelComponent.h"

#include "level/session/ILevelPlayStateReader.h"
#include "level/session/ILevelSessionData.h"

void CollectGoalPanelComponent::Members(MemberList& m) {
    m("collectGoalWidget", collectGoalWidget_);
}

void CollectGoalPanelComponent::Initialize(const ILevelSessionData& data) {
    collectGoalWidget_->InjectLevelAttempt(data.GetCustomData<ILevelPlayStateReader>()->Attempt());
}
