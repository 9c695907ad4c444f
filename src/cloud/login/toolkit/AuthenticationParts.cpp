#include "AuthenticationParts.h"

#include "foundation/records/members.h"

namespace PlatformAuthenticationViews {
void PlatformButton::Initialize(AuthenticationType type, const std::string& externalAccountType) {
    externalAccountType_ = externalAccountType;
    Owner().name = externalAccountType;
    if (auto* const extension = Extension()) extension->Initialize(type, externalAccountType);
}

Routine PlatformBenefitsComponent::Animate() {
    if (auto* const extension = Extension()) co_yield extension->Animate(externalAccountType_);
}

void PlatformPartsColumn::Members(MemberList& m) {
    m("from", from_);
    m("step", step_);
}

void PlatformPartsColumn::Place(Node& part, int number) const {
    part.SetParent(*from_);
    part.position = {0, -step_ * float(number)};
}

Routine PlatformPartsColumn::Initialize(std::vector<PlatformButton*> platformButtons) {
    int number = 0;
    for (const PlatformButton* const one : platformButtons) Place(one->ButtonObject(), number++);
    co_return;
}

Routine PlatformPartsColumn::Initialize(std::string, PlatformButton* platformButton) {
    Place(platformButton->ButtonObject(), 0);
    co_return;
}

Routine PlatformPartsColumn::Initialize(
    std::vector<IPlatformBenefitsComponent*> benefitsComponents) {
    int number = 0;
    for (IPlatformBenefitsComponent* const one : benefitsComponents)
        Place(one->ComponentObject(), number++);
    co_return;
}
}  // namespace PlatformAuthenticationViews
