// The curves of content/LumoraCharacterAnimation/AnimationCurveLibrary.json.
#pragma once
#include "ICharacterAnimationCurves.h"
#include "story/cameras/CameraAnimationCurve.h"

class AnimationCurveLibrary {
public:
    // Passed to Templates as it stands, so it has to change along with the place of the JSON file,
    // whose extension is left out.
    static constexpr const char* path = "LumoraCharacterAnimation/AnimationCurveLibrary";
    void Members(MemberList& m);

    // The curve belongs to the library, so the pointer is valid no longer than the library is.
    const Curve* GetAnimationCurve(std::string_view name) const;
    // For lists in tools. The first name is empty.
    std::vector<std::string> IterateCurveNames() const;

private:
    std::vector<CameraAnimationCurve> animationCurves_;
};

struct ICharacterAnimationAssets {
    virtual ~ICharacterAnimationAssets() = default;
    virtual const AnimationCurveLibrary* GetAnimationCurveLibrary() = 0;
};
// Has no state: it looks in whatever Templates is current at the time of the call.
struct CharacterAnimationAssets : ICharacterAnimationAssets {
    const AnimationCurveLibrary* GetAnimationCurveLibrary() override;
};

class CharacterAnimationCurves final : public ICharacterAnimationCurves {
public:
    const Curve* TryGetAnimationCurve(std::string_view name) override;

private:
    CharacterAnimationAssets assets_;
};
