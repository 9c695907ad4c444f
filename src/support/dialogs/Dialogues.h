// The small screens of customer support.
#pragma once
#include "engine/node/template_path.h"
#include "ui/toolkit/forms/InputFieldsForm.h"
#include "ui/toolkit/lists/UIListPanels.h"
#include "ui/toolkit/views/UIView.h"

class UILabel;

namespace support {
// Shows a short text.
class AlertView : public UIView {
public:
    static constexpr auto name = "AlertView";
    void Members(MemberList& m) override;
    void Show(std::string message) const;
    const std::string& Message() const;

private:
    Ref<UILabel> label_;
};

// Tells the player that there are new messages.
class AvailableMessagesPopupView : public UIView {
public:
    static constexpr auto name = "AvailableMessagesView";
    void Actions(ActionList& a) override;
    Event<> ConversationSelected;
};

// Tells the player that the conversation has gifts to claim.
class ClaimView : public UIView {
public:
    static constexpr auto name = "ClaimView";
    void Actions(ActionList& a) override;
    Event<> Claimed;
};

// Plays an effect when a reward is claimed. Implemented by a component on the view's node.
struct IClaimEngagmentRewardsViewExtension {
    virtual ~IClaimEngagmentRewardsViewExtension() = default;
    virtual Routine PlayVisualGiftEffect() = 0;
    virtual void Initialize() = 0;
    virtual bool IsInitialized() const = 0;  // the reward can't be claimed before that
};

class ClaimEngagementRewardsView : public ExtensibleView<IClaimEngagmentRewardsViewExtension> {
public:
    static constexpr auto name = "ClaimEngagementRewardsView";
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Initialize(const std::string& messageText) const;
    Routine PlayVisualRewardEffect() const;
    Event<> Claim;  // raised only once

private:
    void OnClaim();

    Ref<UILabel> messageLabel_;
    bool useMessageText_ = true;
    bool hasClickedClaim_ = false;
};

// Asks for the player's name.
class UserInformationInputView : public UIView {
public:
    static constexpr auto name = "UserInformationInputView";
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    Event<const std::string&> Submit;

protected:
    void ViewLoad(const ViewParameters& parameters) override;
    void ViewDidAppear() override;

private:
    void FormOnSubmit();

    Ref<UILabel> errorMessageLabel_;
    Ref<InputFieldsForm> form_;
    Ref<Node> nameField_;
    Connection submitted_, selected_;
};

// The links of a message. A tap opens one and closes the list.
class UrlsView : public UIView {
public:
    static constexpr auto name = "UrlsView";
    static constexpr std::size_t MAX_URLS = 3;
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void ShowUrls(std::vector<std::string> urls);
    Event<const std::string&> OnUrlClicked;

    static std::string GetUrlWithoutProtocol(std::string url);

private:
    std::vector<std::string> urls_;
    Ref<UIListPanel> itemList_;
    TemplatePath urlButton_;
    int urlMaxLength_ = 60;
};
}  // namespace support
