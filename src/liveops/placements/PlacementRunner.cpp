#include "PlacementRunner.h"

#include "PlacementRunnableRegistry.h"
#include "QuestionTurn.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/collections/contains.h"
#include "foundation/text/errors.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

static int UnlimitedIfZero(int viewLimit) {
    return viewLimit < 1 ? std::numeric_limits<int>::max() : viewLimit;
}

void PlacementRunner::Registry(IPlacementRunnerLogic& runnerLogic) {
    if (!Contains(runnerLogic_, &runnerLogic)) runnerLogic_.push_back(&runnerLogic);
}

Routine PlacementRunner::Run(NonBreakablePlacementIdentifier placement) {
    return RunAll(placement.ID, AllowedRunnables::NoBreak, {});
}

Routine PlacementRunner::Run(BreakablePlacementIdentifier placement,
                             EnumeratorResult<bool> wasFlowBroken) {
    return RunAll(placement.ID, AllowedRunnables::Any, std::move(wasFlowBroken));
}

Routine PlacementRunner::RunAlone(IPlacementRunnable& runnable) {
    questionTurn_.RequestQuestion();
    return RunOne(&runnable, "", AllowedRunnables::Any, {});
}

Routine PlacementRunner::RunAll(std::string placement, AllowedRunnables contracts,
                                EnumeratorResult<bool> wasFlowBroken) {
    if (runnerLogic_.empty())
        throw std::logic_error(
            "No placement runner logic registered. Please register through "
            "IPlacementRunnerLogicRegistry");
    viewCounters_.ResetViewShownCount();
    questionTurn_.OnReturnStarted();
    EnumeratorResult<bool> broke;  // the caller's may still be true from an earlier run
    const unsigned seen = viewsSeen_;
    const int prizes = prizesSinceLeaving_;
    for (IPlacementRunnable* const runnable :
         registry_.GetRunnables(placement, PlacementBehavior::Unskippable))
        if (!broke) co_yield RunOne(runnable, placement, contracts, broke);
    if (!broke) co_yield RunSkippable(placement, contracts, broke, int(viewsSeen_ - seen) + prizes);
    if (broke) wasFlowBroken.value = true;
}

// The limits are only checked before each pop-up, so one with several views can exceed them. popUps
// is the number of views and prizes that the player has seen already. Pop-ups that don't run can do
// so on the next return to the main screen.
Routine PlacementRunner::RunSkippable(std::string placement, AllowedRunnables contracts,
                                      EnumeratorResult<bool> broke, int popUps) {
    for (IPlacementRunnable* const runnable :
         registry_.GetRunnables(placement, PlacementBehavior::Skippable)) {
        const int shown = std::max(viewCounters_.GetTotalViewShownCount(), popUps);
        if (broke || shown >= ViewLimit(placement)) co_return;
        if (IsCategoryFull(placement, registry_.GetPlacementCategory(*runnable))) continue;
        const unsigned seen = viewsSeen_;
        co_yield RunOne(runnable, placement, contracts, broke);
        if (viewsSeen_ != seen) ++popUps;
    }
}

// Raises OnAfterPlacementClosed however the pop-up ends.
Routine PlacementRunner::RunOne(IPlacementRunnable* runnable, std::string placement,
                                AllowedRunnables contracts, EnumeratorResult<bool> broke) {
    const std::string id = runnable->ID();
    IPlacementRunnerLogic* const logic = FindLogic(*runnable, contracts);
    if (!logic) {
        analytics_.LogEvent(ClientErrorEvent("PlacementRunnableTypeMismatch", CallStack(), nullptr,
                                             {id, placement}));
        co_return;
    }
    runningPlacementId_ = id;
    co_yield OnExit([this, id] {
        events_.OnAfterPlacementClosed.Raise(id);
        runningPlacementId_.clear();
    });
    events_.OnBeforePlacementOpened.Raise(id);
    IPlacementViewCounter& viewCounter =
        viewCounters_.GetCategoryPlacementViewCounter(registry_.GetPlacementCategory(*runnable));
    co_yield contracts == AllowedRunnables::Any ? logic->RunAsAny(*runnable, viewCounter, broke)
                                                : logic->RunAsNonBreakable(*runnable, viewCounter);
}

IPlacementRunnerLogic* PlacementRunner::FindLogic(IPlacementRunnable& runnable,
                                                  AllowedRunnables contracts) const {
    for (IPlacementRunnerLogic* const logic : runnerLogic_)
        if (contracts == AllowedRunnables::Any
                ? logic->CanHandleRunnableAsAny(runnable)
                : logic->CanHandleRunnableAsNonBreakingOnly(runnable))
            return logic;
    return nullptr;
}

// ---------------------------------------------------------------- limits
int PlacementRunner::ViewLimit(const std::string& placement) const {
    const auto config = config_.Get();
    const PlacementConfigData* const data = config->Find(placement);
    return UnlimitedIfZero(data ? data->viewLimit : 0);
}

bool PlacementRunner::IsCategoryFull(const std::string& placement, PlacementCategory category) {
    return viewCounters_.GetCategoryPlacementViewCounter(category).GetViewShownCount() >=
           CategoryViewLimit(placement, category);
}

int PlacementRunner::CategoryViewLimit(const std::string& placement, PlacementCategory category) {
    const auto overridden = overriddenCategoryViewLimits_.find(category);
    if (overridden != overriddenCategoryViewLimits_.end()) return overridden->second;
    const auto known = categoryViewLimits_.find(category);
    if (known != categoryViewLimits_.end()) return known->second;

    int limit = 0;
    const auto config = config_.Get();
    if (const PlacementConfigData* const data = config->Find(placement))
        for (const auto& line : data->categoryViewLimits)
            if (line.category == category) {
                limit = line.viewLimit;
                break;
            }
    return categoryViewLimits_[category] = UnlimitedIfZero(limit);
}
