#include "FeatureActivation.h"

UntypedFeatureActivation::UntypedFeatureActivation(IFeatureManager& manager,
                                                   const IFeatureTypeHandler& handler)
    : featureManager(manager),
      featureHandler(handler),
      deactivated_(manager.OnFeatureDeactivated.Connect([this](auto& instance) {
          if (instance.GetFeatureData().Type == featureHandler.FeatureType())
              FeatureDeactivated.Raise(instance);
      })) {}

std::string UntypedFeatureActivation::FeatureID() const {
    const ActivatedFeature active = featureManager.GetActivatedFeature(featureHandler);
    return active ? active->Id() : "";
}

bool UntypedFeatureActivation::ShouldActivateFeature() const {
    if (!FeatureEnabled() || !featureManager.CanActivateFeature(featureHandler)) return false;
    const auto available = featureManager.GetAvailableFeature(featureHandler);
    return available && ShouldActivateRun(*available);
}

bool UntypedFeatureActivation::ShouldActivateLocalFeature(int unlockedLevelIndex) const {
    return FeatureEnabled() && featureManager.CanActivateLocalFeature(featureHandler) &&
           !HasActiveFeature() && ShouldActivateLocalFeatureInternal(unlockedLevelIndex);
}

void UntypedFeatureActivation::ActivateFeature() {
    SetUp(featureManager.ActivateFeature(featureHandler));
}

void UntypedFeatureActivation::ActivateLocalFeature() {
    SetUp(featureManager.ActivateLocalFeature(featureHandler, LocalFeatureDuration()));
}

void UntypedFeatureActivation::SetUp(const ActivatedFeature& begun) {
    if (!begun) return;
    SetupFeatureInstance(*begun);
    FeatureActivated.Raise(*begun);
}
