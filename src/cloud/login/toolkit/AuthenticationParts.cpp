/*
 * Passes calls on the parts of the login views to their extensions, where they have one, and
 * arranges such parts in a column. The overloads of PlatformPartsColumn::Initialize collect the
 * nodes of their parts and leave the rest to Place, without any animation.
 */
#include "AuthenticationParts.h"

#include "foundation/records/members.h"

namespace PlatformAuthenticationViews {
void PlatformButton::Initialize(AuthenticationType type, const std::string& externalAccountType) {
    externalAccountType_ = externalAccountType;
    Owner().name = externalAccountType;
    if (auto* const extension = Extension()) extension->Initialize(type, externalAccountType);
}

// Needs the account type from Initialize, which must therefore be called first.
Routine PlatformBenefitsComponent::Animate() {
    if (auto* const extension = Extension()) co_yield extension->Animate(externalAccountType_);
}

void PlatformPartsColumn::Members(MemberList& m) {
    m("from", startNode_);
    m("step", step_);
    m("grows", growingElement_);
}

// With a step of 160, three parts get the heights 0, -160 and -320, and growingElement_ becomes
// 320 taller. That is added to its present size, so a second call would make it grow again.
void PlatformPartsColumn::Place(const std::vector<Node*>& parts) const {
    for (std::size_t i = 0; i < parts.size(); ++i) {
        parts[i]->SetParent(*startNode_);
        parts[i]->position = {0, -step_ * float(i)};
    }
    // The check also keeps size() - 1 from wrapping round when there are no parts.
    if (growingElement_ && parts.size() > 1)
        growingElement_->SetSize(growingElement_->Size() +
                                 Vector2{0, step_ * float(parts.size() - 1)});
}

Routine PlatformPartsColumn::Initialize(std::vector<PlatformButton*> platformButtons) {
    std::vector<Node*> parts;
    for (const PlatformButton* const one : platformButtons) parts.push_back(&one->ButtonObject());
    Place(parts);
    co_return;
}

Routine PlatformPartsColumn::Initialize(std::string, PlatformButton* platformButton) {
    Place({&platformButton->ButtonObject()});
    co_return;
}

Routine PlatformPartsColumn::Initialize(
    std::vector<IPlatformBenefitsComponent*> benefitsComponents) {
    std::vector<Node*> parts;
    for (auto* const one : benefitsComponents) parts.push_back(&one->ComponentObject());
    Place(parts);
    co_return;
}
}  // namespace PlatformAuthenticationViews
