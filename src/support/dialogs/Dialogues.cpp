#include "Dialogues.h"

#include "foundation/text/utf8.h"
#include "ui/toolkit/input/UIButton.h"
#include "ui/toolkit/labels/UILabel.h"

namespace support {
void AlertView::Members(MemberList& m) {
    UIView::Members(m);
    m("label", label_);
}

void AlertView::Show(std::string message) const { label_->SetText(std::move(message)); }
const std::string& AlertView::Message() const { return label_->Text(); }

void AvailableMessagesPopupView::Actions(ActionList& a) {
    a("GotoMessagesButtonClicked", [this] { ConversationSelected.Raise(); });
    UIView::Actions(a);
}

void ClaimView::Actions(ActionList& a) {
    a("Claim", [this] {
        Claimed.Raise();
        Close(1);
    });
    UIView::Actions(a);
}

// ---------------------------------------------------------------- engagement rewards
void ClaimEngagementRewardsView::Members(MemberList& m) {
    UIView::Members(m);
    m("messageLabel", messageLabel_);
    m("useMessageText", useMessageText_);
}

void ClaimEngagementRewardsView::Actions(ActionList& a) {
    a("OnClaim", [this] { OnClaim(); });
    UIView::Actions(a);
}

void ClaimEngagementRewardsView::Initialize(const std::string& messageText) const {
    if (useMessageText_) messageLabel_->SetText(messageText);
    if (auto* const extension = Extension()) extension->Initialize();
}

void ClaimEngagementRewardsView::OnClaim() {
    const auto* const extension = Extension();
    if (hasClickedClaim_ || (extension && !extension->IsInitialized())) return;
    hasClickedClaim_ = true;
    Claim.Raise();
}

Routine ClaimEngagementRewardsView::PlayVisualRewardEffect() const {
    if (auto* const extension = Extension()) co_yield extension->PlayVisualGiftEffect();
}

// ---------------------------------------------------------------- a name
void UserInformationInputView::Members(MemberList& m) {
    UIView::Members(m);
    m("errorMessageLabel", errorMessageLabel_);
    m("form", form_);
    m("nameField", nameField_);
}

void UserInformationInputView::Actions(ActionList& a) {
    a("Confirm", [this] { FormOnSubmit(); });
    UIView::Actions(a);
}

void UserInformationInputView::ViewLoad(const ViewParameters&) {
    errorMessageLabel_->SetText("");
    selected_ = form_->Selected.Connect([this] { errorMessageLabel_->SetText(""); });
    submitted_ = form_->Submit.Connect([this](const std::string&) { FormOnSubmit(); });
}

// Selects the field, so that the player can type at once.
void UserInformationInputView::ViewDidAppear() { nameField_->Call("OnSelected"); }

void UserInformationInputView::FormOnSubmit() {
    if (!form_->IsInputValid()) return errorMessageLabel_->SetText(form_->GetErrorMessage());
    const std::string name = form_->GetValues().at("Name");
    Submit.Raise(name);
}

// ---------------------------------------------------------------- links
void UrlsView::Members(MemberList& m) {
    UIView::Members(m);
    m("itemList", itemList_);
    m("urlButton", urlButton_);
    m("urlMaxLength", urlMaxLength_);
}

void UrlsView::Actions(ActionList& a) {
    a("Open", [this] {
        const int* const which = std::any_cast<int>(&UIEvent::Current->payload);
        if (which) OnUrlClicked.Raise(urls_.at(std::size_t(*which)));
        Close(0);
    });
    UIView::Actions(a);
}

static void EraseAll(std::string& text, std::string_view what) {
    for (std::size_t at = 0; (at = text.find(what, at)) != text.npos;) text.erase(at, what.size());
}

std::string UrlsView::GetUrlWithoutProtocol(std::string url) {
    for (const std::string_view protocol : {"http://", "https://"})
        if (url.starts_with(protocol)) {
            EraseAll(url, protocol);
            break;
        }
    if (url.starts_with("www.")) EraseAll(url, "www.");
    return url;
}

void UrlsView::ShowUrls(std::vector<std::string> urls) {
    urls_ = std::move(urls);
    urls_.resize(std::min(urls_.size(), MAX_URLS));
    itemList_->BeginAdding();
    for (std::size_t i = 0; i < urls_.size(); ++i) {
        const std::string shown = GetUrlWithoutProtocol(urls_[i]);
        const std::string_view part = FirstLetters(shown, urlMaxLength_);
        Node& button = *urlButton_.Copy(
            Owner(), Json::Table({{"text", part.size() < shown.size() ? std::string(part) + "..."
                                                                      : shown}}));
        button.name = std::to_string(i);
        UIButton& pressed = *button.Find<UIButton>();
        pressed.SetReceiver({Owner(), "Open"});
        pressed.ID = int(i);
        itemList_->AddToContent(*button.Find<UIElement>());
    }
    itemList_->EndAdding();
}
}  // namespace support
