#include "PauseLevelViews.h"

#include "engine/motion/skelda_extensions.h"

void PauseLevelView::Members(MemberList& m) {
    m("skelda", skelda_);
    m("animateInAnimName", animateInAnimName_);
    m("animateOutAnimName", animateOutAnimName_);
}

void PauseLevelView::Actions(ActionList& a) {
    a("ClickedAbandon", [this] { AbandonClicked.Raise(); });
    a("UnpausePlaying", [this] { UnpauseClicked.Raise(); });
}

static Routine PlayOnce(Ref<Figure> figure, std::string animation) {
    if (!figure) co_return;
    figure->Owner().SetActive(true);
    SkeldaExtensions::PlayAnimation(*figure, 0, animation, Loop::No, ForceUpdate::No);
}

Routine PauseLevelView::Play(const std::string& animation) const {
    return PlayOnce(skelda_, animation);
}

void AbandonLevelView::Members(MemberList& m) {
    m("consequences", consequences_);
    panels_.Members(m);
}

void AbandonLevelView::Actions(ActionList& a) {
    a("ClickedAbandon", [this] {
        AbandonClicked.Raise();
        Continue.Raise();
    });
    a("ClickedKeepPlaying", [this] {
        KeepPlayingClicked.Raise();
        Continue.Raise();
    });
}
