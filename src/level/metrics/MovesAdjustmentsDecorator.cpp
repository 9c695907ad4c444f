#include "MovesAdjustmentsDecorator.h"

#include "analytics/events/IAnalytics.h"
#include "level/next/ILevelInfo.h"
#include "level/next/MovesAdjustment.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"

LevelEventBaseMovesAdjustmentsDecorator::LevelEventBaseMovesAdjustmentsDecorator(
    IAnalytics& analytics, IMovesAdjustment& movesAdjustment,
    ILevelSessionEvents& levelSessionEvents)
    : movesAdjustment_(movesAdjustment),
      registered_(analytics.RegisterDecorator(*this)),
      sessionStarted_(levelSessionEvents.SessionStarted.Connect(
          [this](const ILevelSessionData& data) { OnSessionStarted(data); })) {}

void LevelEventBaseMovesAdjustmentsDecorator::OnSessionStarted(const ILevelSessionData& data) {
    adjustedMovesBy_ = 0;
    adjustedByIds_.clear();
    const ILevelInfo* const level = data.GetCustomData<ILevelInfo>();
    if (!level || !level->LevelProxy()) return;
    const MovesAdjustmentResult result = movesAdjustment_.CalculateAdjustment(*level->LevelProxy());
    adjustedMovesBy_ = result.totalMovesAdjustment;
    for (const MovesAdjustedById& one : result.movesByIds)
        adjustedByIds_ += (adjustedByIds_.empty() ? "" : ",") + one.id;
}
