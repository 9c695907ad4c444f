// The kinds of flying items, and the table of their templates.
#pragma once
#include "economy/grants/GameItemId.h"
#include "economy/visuals/RewardMoveEffect.h"
#include "engine/motion/particles.h"
#include "engine/node/template_path.h"

class CanvasGroup;
class GameItemWidget;

// An icon that starts as large as the element it comes from, and ends as large as its target.
struct ISizableRewardEffect {
    virtual ~ISizableRewardEffect() = default;
    virtual void OverrideDuration(float newDuration) = 0;  // 0: keeps its own
    virtual void CopyIconSizeFromRectSize(Vector2 size) = 0;
    virtual void CalculateTowardsScaleModifier(Vector2 sizeFrom, Vector2 sizeTo) = 0;
};

class SizableMoveEffect : public RewardMoveEffect, public ISizableRewardEffect {
public:
    void Members(MemberList& m) override;
    Routine Move(Vector3 start, Vector3 end, float delay, bool reverseIntermediatePoint) override;
    Routine Move(Vector3 start, Ref<Node> end, float delay, bool reverseIntermediatePoint) override;
    void DisableAndDestroy() override;

    void OverrideDuration(float newDuration) override { overrideDuration_ = newDuration; }
    void CopyIconSizeFromRectSize(Vector2 size) override;
    void CalculateTowardsScaleModifier(Vector2 sizeFrom, Vector2 sizeTo) override;

    float FinalDuration() const { return overrideDuration_ > 0 ? overrideDuration_ : duration_; }
    float TowardsScaleModifier() const { return towardsScaleModifier_; }

protected:
    virtual Node& Shown() const = 0;
    // Animations that run during the flight.
    virtual std::vector<Routine> FlightAnimations(float delay);

private:
    Routine MoveAlong(Routine flight, float delay);

    float duration_ = 0;
    Curve moveCurve_, scaleCurve_;
    Ref<Particles> particles_;
    float overrideDuration_ = 0, towardsScaleModifier_ = 1;
};

// Any item, with the visuals of its domain.
class GameItemCollectionMoveEffect : public SizableMoveEffect {
public:
    static constexpr auto id = "game_item_collection_move_effect";
    void Members(MemberList& m) override;
    std::string EffectId() const override { return id; }
    void SetGameItem(GameItemId gameItem);

protected:
    Node& Shown() const override;

private:
    Ref<GameItemWidget> widget_;
};

// An item of the inventory, with a badge if it is unlimited.
class IconCollectionMoveEffect : public GameItemCollectionMoveEffect {
public:
    static constexpr auto id = "icon_collect_move_effect";
    void Members(MemberList& m) override;
    std::string EffectId() const override { return id; }
    void SetUnlimitedState(bool isUnlimited) override;

protected:
    Node& Shown() const override;
    Ref<CanvasGroup> icon_;  // the item with its badge

private:
    Ref<Node> unlimitedImage_;
};

// An item of the inventory that fades before it lands.
class IconCollectionMoveEffectWithFade : public IconCollectionMoveEffect {
public:
    static constexpr auto id = "icon_collect_move_effect_with_fade";
    void Members(MemberList& m) override;
    std::string EffectId() const override { return id; }

protected:
    std::vector<Routine> FlightAnimations(float delay) override;

private:
    Curve alphaFade_;
    float alphaDelayPercentage_ = 0;  // from 0 to 1: the part of the flight before it fades
};

// A template for one item of the inventory, found by the item's key.
class InventoryItemMoveEffect : public RewardMoveEffect {
public:
    void Members(MemberList& m) override;
    std::string EffectId() const override { return item_; }
    Routine Move(Vector3 start, Vector3 end, float delay, bool reverseIntermediatePoint) override;
    Routine Move(Vector3 start, Ref<Node> end, float delay, bool reverseIntermediatePoint) override;
    void DisableAndDestroy() override;

private:
    std::string item_;
    float duration_ = 0;
    Curve curve_;
};

// A template for one item of the inventory, which spins on its way.
class RotatingInventoryItemMoveEffect : public RewardMoveEffect {
public:
    void Members(MemberList& m) override;
    std::string EffectId() const override { return item_; }
    Routine Move(Vector3 start, Vector3 end, float delay, bool reverseIntermediatePoint) override;
    Routine Move(Vector3 start, Ref<Node> end, float delay, bool reverseIntermediatePoint) override;
    void DisableAndDestroy() override;

private:
    Routine MoveAlong(Routine flight, float delay);

    std::string item_;
    float duration_ = 0;
    Curve moveCurve_, scaleCurve_, rotationSpeedCurve_;
    Ref<Node> rotatingPivot_;
    Vector3 rotationDirection_;  // degrees per second, multiplied by rotationSpeedCurve_
    Ref<Particles> trail_;
};

// Tournament points, which spin on their way. The id must be AttemptTournamentPointId::Id,
// otherwise they fly like other items.
struct RotatingEocTokenMoveEffect : RotatingInventoryItemMoveEffect {
    std::string EffectId() const override { return "AttemptTournamentPoint"; }
};

// ---------------------------------------------------------------- the table
// A reference to another table, by its path.
struct RewardEffectsDatabaseLink {
    std::string path;
    const struct RewardEffectsDatabase* database = nullptr;
};
inline std::string ToText(const RewardEffectsDatabaseLink& link) { return link.path; }
bool FromText(std::string_view path, RewardEffectsDatabaseLink& link, MemberList& list);

struct RewardEffectsDatabase : IRewardEffectsDatabase {
    std::vector<TemplatePath> moveEffects;  // each with a RewardMoveEffect on its top node
    RewardEffectsDatabaseLink fallback;     // searched if this table has no match

    void Members(MemberList& m);
    // The first template with this id, and of exactly this class if one is given. Null if there is
    // none.
    const TemplatePath* GetMoveEffectTemplate(std::string_view effectId,
                                              const std::type_info* exactClass = nullptr) const;

protected:
    RewardMoveEffect* Create(std::string_view effectId, const std::type_info* exactClass,
                             Node& parent) const override;
};
