#pragma once
#include "IPlacementRunner.h"
#include "IPlacementRunnerLogic.h"
#include "PlacementViewCounters.h"
#include "boot/configuration/IConfigGetter.h"

#include <vector>

class PlacementRunnableRegistry;
class QuestionTurn;
struct IAnalytics;

class PlacementRunner : public IPlacementRunner, public IPlacementRunnerLogicRegistry {
public:
    PlacementRunner(PlacementRunnableRegistry& registry,
                    PlacementViewCounterRepository& viewCounters,
                    const IConfigGetter<PlacementsConfig>& config, IAnalytics& analytics,
                    IPlacementEvents& events, QuestionTurn& questions)
        : registry_(registry),
          viewCounters_(viewCounters),
          config_(config),
          analytics_(analytics),
          events_(events),
          questionTurn_(questions) {}

    void Registry(IPlacementRunnerLogic& runnerLogic) override;

    Routine Run(NonBreakablePlacementIdentifier placement) override;
    Routine Run(BreakablePlacementIdentifier placement,
                EnumeratorResult<bool> wasFlowBroken) override;
    // Runs a single pop-up, whatever the configuration says about it.
    Routine RunAlone(IPlacementRunnable& runnable);

    void SetOverrideCategoryViewLimit(PlacementCategory category, int viewLimit) override {
        overriddenCategoryViewLimits_[category] = viewLimit;
    }
    void RemoveOverrideCategoryViewLimit(PlacementCategory category) override {
        overriddenCategoryViewLimits_.erase(category);
    }
    const std::string& RunningPlacementId() const override { return runningPlacementId_; }

    // Call this for each view that opens, except for an IWaitingView. Some pop-ups don't use the
    // presenter, which counts the views.
    void OnViewShown() { ++viewsSeen_; }
    // Prizes that are shown after the player has left the main screen count towards the view limits
    // of the next placements.
    void OnMainScreenLeft() { prizesSinceLeaving_ = 0; }
    void OnPrizeShown() { ++prizesSinceLeaving_; }

private:
    enum class AllowedRunnables { NoBreak, Any };

    Routine RunAll(std::string placement, AllowedRunnables contracts,
                   EnumeratorResult<bool> wasFlowBroken);
    Routine RunSkippable(std::string placement, AllowedRunnables contracts,
                         EnumeratorResult<bool> broke, int popUps);
    Routine RunOne(IPlacementRunnable* runnable, std::string placement, AllowedRunnables contracts,
                   EnumeratorResult<bool> broke);
    IPlacementRunnerLogic* FindLogic(IPlacementRunnable& runnable,
                                     AllowedRunnables contracts) const;
    int ViewLimit(const std::string& placement) const;
    bool IsCategoryFull(const std::string& placement, PlacementCategory category);
    int CategoryViewLimit(const std::string& placement, PlacementCategory category);

    PlacementRunnableRegistry& registry_;
    PlacementViewCounterRepository& viewCounters_;
    const IConfigGetter<PlacementsConfig>& config_;
    IAnalytics& analytics_;
    IPlacementEvents& events_;
    QuestionTurn& questionTurn_;
    // The configuration's limit for a category is read once, and then applies to all placements.
    std::map<PlacementCategory, int> categoryViewLimits_, overriddenCategoryViewLimits_;
    std::vector<IPlacementRunnerLogic*> runnerLogic_;
    std::string runningPlacementId_;
    unsigned viewsSeen_ = 0;
    int prizesSinceLeaving_ = 0;
};
