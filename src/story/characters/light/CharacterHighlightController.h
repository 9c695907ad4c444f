/*
 * Declares the controller for pulsing highlights, together with its settings and the interface
 * that supplies them. The controller keeps references to the settings and to the placement
 * controller, so both must outlive it.
 */
#pragma once
#include "ICharacterHighlightController.h"
#include "engine/node/component.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/colour.h"
#include "foundation/values/curve.h"

class CharacterVisualizer;
struct ICharacterPlacementController;

// How highlights pulse: over and over from one colour to the other.
struct CharacterHighlightSettings {
    static constexpr const char* path = "LumoraCharacterLighting/CharacterHighlightSettings";
    Colour colour1, colour2;  // alpha is the strength of the highlight
    // Gives the mix at each time: 0 is colour1 and 1 is colour2. Its duration is the length of one
    // pulse.
    Curve animation;

    void Members(MemberList& m);
    float AnimationDuration() const { return animation.Duration(); }
};

struct ILumoraCharacterLightingAssets {
    virtual ~ILumoraCharacterLightingAssets() = default;
    // The result must stay valid after this object is gone, because the default argument of the
    // controller's constructor is a temporary.
    virtual const CharacterHighlightSettings& GetCharacterHighlightSettings() const = 0;
};

struct LumoraCharacterLightingAssets final : ILumoraCharacterLightingAssets {
    const CharacterHighlightSettings& GetCharacterHighlightSettings() const override;
};

class CharacterHighlightController final : public ICharacterHighlightController {
public:
    explicit CharacterHighlightController(
        ICharacterPlacementController& characterPlacementController,
        const ILumoraCharacterLightingAssets& assets = LumoraCharacterLightingAssets());

    void ShowHighlight(const std::string& characterId, const std::string& category,
                       bool clearOthers) override;
    void HideHighlights(const std::string& characterId) override;
    void HideAllHighlights() override;

private:
    CharacterVisualizer* FindVisualizer(const std::string& characterId) const;
    Routine UpdateColour();

    ICharacterPlacementController& characterPlacementController_;
    const CharacterHighlightSettings& settings_;
    // The visualizers that ShowHighlight has marked. When a hiding method leaves this empty, the
    // fiber ends.
    std::vector<Ref<CharacterVisualizer>> modifiedVisualisers_;
    Fiber highlightUpdateFiber_;
};
