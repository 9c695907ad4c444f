#include "TeamPlacements.h"

#include "TeamScreen.h"
#include "liveops/placements/IPlacementViewPresenter.h"
#include "social/teams/ITeamUserAccount.h"
#include "ui/views/stack/ShowUntil.h"

namespace teams {
// If the player continues, the team window opens, and everything else that was waiting to be shown
// is left for next time.
Routine TeamIntroPlacementRunnable::Run(IPlacementViewPresenter& viewPresenter,
                                        EnumeratorResult<bool> wasFlowBroken) {
    if (!calendar_.IsCalendarOn() || !access_.IsUnlocked() || introSeen_.Exists()) co_return;
    if (account_.IsTeamMember()) co_return introSeen_.Save("1");  // members need no introduction
    co_yield viewPresenter.WaitForAnimatingViews();
    const Ref<TeamScreen> view = CreateView<TeamScreen>("TeamMainAssets/Views/IntroView");
    ViewAnswer<ScreenAction> wish;
    wish.AnswerWith(view->ActionChosen);
    co_yield ShowUntil(viewPresenter, view, wish);
    introSeen_.Save("1");
    wasFlowBroken.value = wish.ValueOr(ScreenAction::Close) == ScreenAction::Continue;
    if (wasFlowBroken) flow_.Run();
    co_yield viewPresenter.WaitForAnimatingViews();
}
}  // namespace teams
