#include "ThemedSample.h"

#include "foundation/text/format.h"
#include "ui/languages/L.h"
#include "ui/views/stack/ShowUntil.h"

static constexpr int levelsToWin = 5;  // Intro.json in the theme also says "five"

void ThemedSampleState::Members(MemberList& m) {
    FeatureInstanceCustomData::Members(m);
    m("levelsWon", levelsWon, AtLeast(0));
}

void ThemedSampleView::ShowLevels(int won, int all) const {
    levels_->Set(Format(L::Get("{0} of {1}"), won, all));
}

ThemedSample::ThemedSample(IFeatureManager& features, const ProgressionFeatureThemes& themes,
                           const ProgressionFeatureFactory& factory,
                           IViewPresentation& viewPresentation)
    : features_(features),
      viewPresentation_(viewPresentation),
      assets_("ThemedSample", handler_, themes) {
    factory.CreateFeature("ThemedSample", handler_, assets_, *this, button_,
                          RegisterFeatureTimer::Yes);
}

void ThemedSample::OnLevelWon(const LevelPlayingContext&) {
    const auto state = State();
    if (!state) return;
    ++state->levelsWon;
    features_.Save();
}

bool ThemedSample::ShouldDeactivateFeatureEarly() { return State()->levelsWon >= levelsToWin; }

Routine ThemedSample::FeatureButtonFlow() {
    const Ref<ThemedSampleView> view = assets_.Get().CreateMainView();
    view->ShowLevels(State()->levelsWon, levelsToWin);
    co_yield ShowDuring(viewPresentation_, view, view->WaitForClose());
}
