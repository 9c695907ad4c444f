#include "RequestSelectorView.h"

#include "engine/assets/asset_loader.h"
#include "ui/views/widgets/ChoiceWidgets.h"

namespace teams {
void RequestSelectButton::Members(MemberList& m) { m("frame", frame_); }
void RequestSelectButton::Actions(ActionList& a) {
    a("Choose", [this] { Clicked.Raise(); });
}

void RequestSelectorView::Members(MemberList& m) {
    m("layout", layout_);
    m("request", requestButton_);
}

void RequestSelectorView::Actions(ActionList& a) {
    a("Close", [this] { Chosen.Raise(ChatMessageType::Undefined); });
}

void RequestSelectorView::SetupButtons(const std::vector<HelpKind>& kinds) {
    requestButton_->DisableButton();
    connections_.push_back(
        requestButton_->ButtonPressed.Connect([this] { Chosen.Raise(selected_); }));
    for (const HelpKind& kind : kinds) {
        RequestSelectButton& button =
            Assets::Create<RequestSelectButton>(kind.selectButton, *layout_);
        connections_.push_back(button.Clicked.Connect([this, type = kind.type] { Select(type); }));
        buttons_.emplace_back(kind.type, button);
    }
    if (!kinds.empty()) Select(kinds[0].type);
}

void RequestSelectorView::Select(ChatMessageType type) {
    selected_ = type;
    for (const auto& [other, button] : buttons_) button->Select(other == type);
    requestButton_->EnableButton();
}
}  // namespace teams
