#include "SuperMagicWidgets.h"

#include "engine/canvas/text.h"
#include "foundation/records/marks.h"
#include "foundation/text/format.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/WidgetProgressBar.h"

// A loss raises two events. The magic is only gone with the second one.
void SuperMagicWidget::Inject(ISuperMagic& superMagic) {
    superMagic_ = &superMagic;
    changed_.clear();
    Refresh();
    if (!ShouldUpdateAutomatically()) return;
    for (Event<>* const event :
         {&superMagic.ProgressChanged, &superMagic.SuperMagicAcquired, &superMagic.SuperMagicLost})
        changed_.push_back(event->Connect([this] { Refresh(); }));
}

void SuperMagicProgressTextWidget::Members(MemberList& m) {
    m("text", originalTextKey_, Mark::SourceText);
    m("label", progressLabel_);
    m("inverseCount", inverseCount_, "Counts the levels still to be won");
    m("updateAutomatically", updateAutomatically_, "If off, the text keeps its first count");
}

void SuperMagicProgressTextWidget::Refresh() {
    const int beaten = superMagic_->AmountOfLevelsBeaten();
    const int all = superMagic_->AmountOfLevelsToBeat();
    progressLabel_->Set(
        superMagic_->IsFeatureAvailable()
            ? Format(L::Get(originalTextKey_), inverseCount_ ? all - beaten : beaten, all)
            : Format(L::Get("Level {0}"), superMagic_->UnlocksAtLevel()));
}

void SuperMagicProgressBarWidget::Members(MemberList& m) { m("progressBar", progressBar_); }
void SuperMagicProgressBarWidget::Refresh() { progressBar_->SetProgress(superMagic_->Progress()); }

void SuperMagicGameObjectActivatorWidget::Members(MemberList& m) {
    m("activateWhenMagicAvailable", activateWhenMagicAvailable_);
    m("activateWhenMagicUnavailable", activateWhenMagicUnavailable_);
}

void SuperMagicGameObjectActivatorWidget::Refresh() {
    const bool isHeld = superMagic_->IsSuperMagicAvailable();
    if (activateWhenMagicAvailable_) activateWhenMagicAvailable_->SetActive(isHeld);
    if (activateWhenMagicUnavailable_) activateWhenMagicUnavailable_->SetActive(!isHeld);
}
