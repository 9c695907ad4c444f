#include "FeatureActivation.h"

FeatureActivationSteps::FeatureActivationSteps(IFeatureManager& manager,
                                               const IFeatureTypeHandler& handler)
    : featureManager(manager),
      featureHandler(handler),
      deactivated_(manager.OnFeatureDeactivated.Connect([this](auto& instance) {
          if (instance.GetFeatureData().Type == featureHandler.FeatureType())
              FeatureDeactivated.Raise(instance);
      })) {}

std::string FeatureActivationSteps::FeatureID() const {
    const ActivatedFeature active = featureManager.GetActivatedFeature(featureHandler);
    return active ? active->Id() : "";
}

bool FeatureActivationSteps::ShouldActivateFeature() const {
    if (!FeatureEnabled() || !featureManager.CanActivateFeature(featureHandler)) return false;
    const auto available = featureManager.GetAvailableFeature(featureHandler);
    return available && IsWanted(*available);
}

bool FeatureActivationSteps::ShouldActivateLocalFeature(int unlockedLevelIndex) const {
    return FeatureEnabled() && featureManager.CanActivateLocalFeature(featureHandler) &&
           !HasActiveFeature() && ShouldActivateLocalFeatureInternal(unlockedLevelIndex);
}

void FeatureActivationSteps::ActivateFeature() {
    SetUp(featureManager.ActivateFeature(featureHandler));
}

void FeatureActivationSteps::ActivateLocalFeature() {
    SetUp(featureManager.ActivateLocalFeature(featureHandler, LocalFeatureDuration()));
}

void FeatureActivationSteps::SetUp(const ActivatedFeature& begun) {
    if (!begun) return;
    SetupFeatureInstance(*begun);
    FeatureActivated.Raise(*begun);
}
