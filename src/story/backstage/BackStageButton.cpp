#include "BackStageButton.h"

#include "engine/canvas/text.h"
#include "level/next/IMainProgressionModel.h"
#include "mainflow/IMainFlowEvents.h"
#include "mainflow/IMainFlowPlacementsInvoker.h"
#include "ui/views/widgets/ISimpleTooltipWidget.h"

void BackStageButton::Members(MemberList& m) {
    m("lockedReasonText", lockedReasonText_);
    m("lockedToolTip", lockedToolTip_);
    m("unlockedState", unlockedState_);
    m("lockedState", lockedState_);
}

void BackStageButton::Actions(ActionList& a) {
    a("OnClick", [this] { OnClick(); });
}

void BackStageButton::Initialize(IBackStageFlowStarter& flowStarter,
                                 const IBackStageUnlockModel& status,
                                 IMainFlowPlacementsInvoker& mainFlowPlacementsInvoker) {
    flowStarter_ = &flowStarter;
    status_ = &status;
    mainFlowPlacementsInvoker_ = &mainFlowPlacementsInvoker;
    ShowLock();
}

void BackStageButton::ShowLock() const {
    const bool isOpen = status_->GetFeatureStatus().IsOpen();
    unlockedState_->SetActive(isOpen);
    lockedState_->SetActive(!isOpen);
}

void BackStageButton::OnClick() {
    if (!mainFlowPlacementsInvoker_) return;
    mainFlowPlacementsInvoker_->RunAfterPopUps([button = Ref<BackStageButton>(*this)] {
        if (button) button->Open();
    });
}

// If pop-ups are due but can't run now, they are dropped.
void BackStageButton::Open() const {
    if (mainFlowPlacementsInvoker_->ShouldRun()) {
        mainFlowPlacementsInvoker_->SetShouldRunFull(false);
        mainFlowPlacementsInvoker_->SetShouldRunRefocus(false);
    }
    const BackStageLockStatus status = status_->GetFeatureStatus();
    if (status.IsOpen())
        flowStarter_->TryStartBackStageFlow();
    else
        ShowToolTip(status);
}

void BackStageButton::ShowToolTip(const BackStageLockStatus& status) const {
    lockedReasonText_->Set(BackStageLockedStrings::GetFeatureLockedMessage(status));
    lockedToolTip_->Show();
}

// ---------------------------------------------------------------- all buttons
BackStageButtonHandler::BackStageButtonHandler(
    IBackStageFlowStarter& backStageFlowStarter, const IBackStageUnlockModel& status,
    const IConfigGetter<BackStageConfiguration>& configGetter,
    IMainFlowPlacementsInvoker& mainFlowPlacementsInvoker, IMainFlowEvents& mainFlowEvents,
    IMainProgressionModel& mainProgressionModel)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      backStageFlowStarter_(backStageFlowStarter),
      status_(status),
      configGetter_(configGetter),
      mainFlowPlacementsInvoker_(mainFlowPlacementsInvoker),
      resumed_(mainFlowEvents.MainFlowResumed.Connect([this] { ShowLocks(); })),
      progressChanged_(mainProgressionModel.ProgressChanged.Connect([this] { ShowLocks(); })) {}

void BackStageButtonHandler::ShowLocks() const {
    for (const BackStageButton* const button : buttons_) button->ShowLock();
}

void BackStageButtonHandler::InitializeComponent(BackStageButton& button) {
    if (!configGetter_.Get()->FeatureEnabled) return button.Owner().SetActive(false);
    button.Initialize(backStageFlowStarter_, status_, mainFlowPlacementsInvoker_);
    buttons_.push_back(&button);
}
