// Shows a level's structure: pins, coal, walls and stoves, each a copy of a template.
#pragma once
#include "engine/node/template_path.h"
#include "foundation/events/event.h"
#include "foundation/values/vector.h"

class CanvasGroup;
class ClipPlayer;
class Sprite;
class IEffect;
struct IEffectController;

namespace pins {
class CollectableObject;
class ObjectsCollector;
class Pin;
class Structure;
struct PlayedLevel;

// A pulled pin slides out towards its ring, and fades.
class PinVisual final : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    void Show(const Pin& pin);

private:
    Ref<Node> pinModel_, ring_;
    Ref<Sprite> rod_;
    Ref<CanvasGroup> fading_;
    float fadeDelay_ = 0.1f, fadeSpeed_ = 0.1f;  // delay in seconds, speed in alpha per 1/60 s
    const Pin* pin_ = nullptr;
    float timePulled_ = 0;
};

class CoalVisual final : public Component {
public:
    void Members(MemberList& m) override;
    void OnFixedStep() override;
    void OnUpdate() override;
    void Show(CollectableObject& object, IEffectController& effects);

private:
    void ShowType();
    void ShowLost();

    Ref<Node> lump_, coal_, burningCoal_, flame_;
    Ref<IEffect> soot_;  // for when it's lost
    const CollectableObject* object_ = nullptr;
    IEffectController* effects_ = nullptr;
    Vector2 position_, lastPosition_;  // of the last two steps
    float secondsUntilNextSound_ = 0;
    float sunk_ = 0;  // how far it has sunk into a stove, in units of pictures
    std::vector<Connection> connections_;
};

// A stove. It looks different once all coal is in.
class StoveVisual final : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    void Show(const Structure& structure, const ObjectsCollector& stove);

private:
    Ref<Node> initialStove_, completedLevelStove_, takesCoal_, takesBurningCoal_;
    Ref<ClipPlayer> gulp_;
    const Structure* structure_ = nullptr;
    const ObjectsCollector* stove_ = nullptr;
    int taken_ = 0;
};

class StructureVisuals final : public Component {
public:
    void Members(MemberList& m) override;
    void Show(PlayedLevel& played, IEffectController& effects);

private:
    void ShowWall(Vector2 from, Vector2 to);

    TemplatePath wall_, pin_, coal_, stove_;
    Ref<Node> walls_, pins_, heap_, stoves_;
};
}  // namespace pins
