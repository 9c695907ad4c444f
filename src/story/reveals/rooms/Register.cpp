#include "PropBuildParticles.h"
#include "WipePropTransitionAnimator.h"
#include "boot/di/Container.h"
#include "engine/motion/particles.h"
#include "engine/node/component_classes.h"
#include "story/cameras/ILocationCamera.h"
#include "story/cameras/ISecondaryLocationCamera.h"
#include "story/props/IPropVariationVisualizer.h"

namespace {
struct PropCustomizationTransitionsSystem {
    PropCustomizationTransitionsSystem(ICustomizationTransitionAnimatorFactoryController& factories,
                                       const WipeServices& services,
                                       IPropVariationVisualizerEvents& events)
        : propCustomizationTransitionAnimatorFactory(services), propEffectSpawner(events) {
        factories.RegisterFactory(propCustomizationTransitionAnimatorFactory);
    }
    PropCustomizationTransitionAnimatorFactory propCustomizationTransitionAnimatorFactory;
    PropEffectSpawner propEffectSpawner;
};
}  // namespace

void RegisterRoomReveals(Container& c) {
    c.AddClass<WipeServices, RevealOverlayController, ILocationCamera, ISecondaryLocationCamera,
               ILocationSwitcher, ICustomizationModel, IRevealLayerUtility, LookPreloader,
               ITextureLoader, ITextureDatabaseIdProvider>("WipeServices");
    c.Add<PropCustomizationTransitionsSystem, ICustomizationTransitionAnimatorFactoryController,
          WipeServices, IPropVariationVisualizerEvents>("PropCustomizationTransitionsSystem");
}

void RegisterRoomRevealClasses() { RegisterComponent<PropBuildParticles>("PropBuildParticles"); }
