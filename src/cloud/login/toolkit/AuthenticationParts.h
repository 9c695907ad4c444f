// Parts of the views for signing in, one for each kind of account. A component on the same node as
// a part or a view can decide how that looks and moves, if it has one of these interfaces.
#pragma once
#include "cloud/login/IAuthenticationViews.h"
#include "ui/toolkit/elements/UIElement.h"
#include "ui/views/widgets/ExtensibleVisual.h"

namespace PlatformAuthenticationViews {
struct IPlatformButtonExtension {
    virtual ~IPlatformButtonExtension() = default;
    virtual void Initialize(AuthenticationType type, const std::string& externalAccountType) = 0;
};

class PlatformButton : public ExtensibleVisual<IPlatformButtonExtension> {
public:
    void Actions(ActionList& a) override {
        a("ButtonClicked", [this] { Clicked.Raise(*this); });
    }
    void Initialize(AuthenticationType type, const std::string& externalAccountType);
    const std::string& ExternalAccountType() const { return externalAccountType_; }
    Node& ButtonObject() const { return Owner(); }

    Event<PlatformButton&> Clicked;

private:
    std::string externalAccountType_;  // "google"
};

struct IPlatformBenefitsComponent {
    virtual ~IPlatformBenefitsComponent() = default;
    virtual const std::string& ExternalAccountType() const = 0;
    virtual void Initialize(const std::string& externalAccountType) = 0;
    virtual Node& ComponentObject() = 0;
    virtual Routine Animate() = 0;
};

struct IPlatformBenefitsComponentExtension {
    virtual ~IPlatformBenefitsComponentExtension() = default;
    virtual Routine Animate(std::string externalAccountType) = 0;
};

// Shows what one kind of account is good for.
class PlatformBenefitsComponent : public ExtensibleVisual<IPlatformBenefitsComponentExtension>,
                                  public IPlatformBenefitsComponent {
public:
    const std::string& ExternalAccountType() const override { return externalAccountType_; }
    void Initialize(const std::string& type) override { externalAccountType_ = type; }
    Node& ComponentObject() override { return Owner(); }
    Routine Animate() override;

private:
    std::string externalAccountType_;
};

// ---------------------------------------------------------------- extensions of the views
struct ILoginViewExtension {
    virtual ~ILoginViewExtension() = default;
    virtual Routine Initialize(std::vector<PlatformButton*> platformButtons) = 0;
    virtual Routine AnimateResult(AuthenticationResult) { co_return; }
    virtual void ReadyForInput() {}
};
struct ILogoutViewExtension {
    virtual ~ILogoutViewExtension() = default;
    virtual Routine Initialize(std::string externalAccountType, PlatformButton* platformButton) = 0;
    virtual Routine AnimateResult(AuthenticationResult) { co_return; }
    virtual void ReadyForInput() {}
};
struct IInfoViewExtension {
    virtual ~IInfoViewExtension() = default;
    virtual Routine Initialize(std::vector<IPlatformBenefitsComponent*> benefitsComponents) = 0;
};
struct IAuthenticationResultViewExtension {
    virtual ~IAuthenticationResultViewExtension() = default;
    virtual Routine Show(AuthenticationResult result) = 0;
};

// Arranges the parts in a column that starts at the node "from". With each additional part, "grows"
// becomes taller.
class PlatformPartsColumn : public Component,
                            public ILoginViewExtension,
                            public ILogoutViewExtension,
                            public IInfoViewExtension {
public:
    void Members(MemberList& m) override;
    Routine Initialize(std::vector<PlatformButton*> platformButtons) override;
    Routine Initialize(std::string, PlatformButton* platformButton) override;
    Routine Initialize(std::vector<IPlatformBenefitsComponent*> benefitsComponents) override;
    Routine AnimateResult(AuthenticationResult) override { co_return; }
    void ReadyForInput() override {}

private:
    void Place(const std::vector<Node*>& parts) const;

    Ref<Node> startNode_;
    float step_ = 160;
    Ref<UIElement> growingElement_;
};
}  // namespace PlatformAuthenticationViews
