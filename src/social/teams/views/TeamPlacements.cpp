#include "TeamPlacements.h"

#include "TeamScreen.h"
#include "liveops/placements/IPlacementViewPresenter.h"
#include "social/teams/ITeamUserAccount.h"
#include "ui/views/stack/ShowUntil.h"

namespace teams {
// Whoever continues is led away, and what else would have come here waits for the next time.
Routine TeamIntroPlacementRunnable::Run(IPlacementViewPresenter& viewPresenter,
                                        EnumeratorResult<bool> wasFlowBroken) {
    if (!calendar_.BeginsFeatures() || !access_.IsUnlocked() || seen_.Exists()) co_return;
    if (account_.IsTeamMember()) co_return seen_.Save("1");  // an event may have led there
    co_yield viewPresenter.WaitForAnimatingViews();
    const Ref<TeamScreen> view = CreateView<TeamScreen>("TeamMainAssets/Views/IntroView");
    ViewAnswer<Wish> wish;
    wish.Take(view->Wished);
    co_yield ShowUntil(viewPresenter, view, wish);
    seen_.Save("1");
    wasFlowBroken.value = wish.Or(Wish::Close) == Wish::Continue;
    if (wasFlowBroken) flow_.Run();
    co_yield viewPresenter.WaitForAnimatingViews();
}
}  // namespace teams
