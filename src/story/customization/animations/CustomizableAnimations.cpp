#include "CustomizableAnimations.h"

#include "engine/models/model.h"
#include "engine/motion/clip_player.h"
#include "foundation/fibers/fiber_helper.h"
#include "story/rendering/light/LightmappedScene.h"
#include "story/rendering/mirrors/ReflectionObject.h"

#include <algorithm>

void CustomizableBuildAnimation::Members(MemberList& m) {
    m("clip", clip);
    m("lightmapAlphaCurve", lightmapAlphaCurve);
}

void CustomizableSelectAnimation::Members(MemberList& m) {
    m("duration", duration);
    m("scaleCurve", scaleCurve);
    m("movementYCurve", movementYCurve);
    m("lightmapAlphaCurve", lightmapAlphaCurve);
    m("particlesDelay", particlesDelay);
}

void ScaleChildTransformAnimation::Members(MemberList& m) {
    m("scaleCurve", scaleCurve);
    m("lightmapAlphaCurve", lightmapAlphaCurve);
    m("delayBetweenObjects", delayBetweenObjects);
}

// ---------------------------------------------------------------- moved models
MovedModels::Shared MovedModels::Begin(Node& target, const std::vector<Node*>& models) {
    std::erase_if(running_, [&](const auto& one) {
        if (one.first && one.first.Get() != &target) return false;
        RestoreModels(*one.second);
        return true;
    });
    auto moved = std::make_shared<std::vector<Model>>();
    for (Node* const node : models)
        moved->push_back({*node, node->position, node->scale, node->ActiveSelf()});
    running_.emplace_back(target, moved);
    return moved;
}

void MovedModels::End(const Shared& moved) {
    RestoreModels(*moved);
    std::erase_if(running_, [&](const auto& one) { return !one.first || one.second == moved; });
}

void MovedModels::RestoreModels(std::vector<Model>& moved) {
    for (const auto& [node, position, scale, active] : std::exchange(moved, {})) {
        if (!node) continue;
        node->position = position;
        node->scale = scale;
        node->SetActive(active);
    }
}

static std::vector<Node*> ModelsOf(const Node& target) {
    std::vector<Node*> nodes;
    for (const Model* const model : target.FindAllBelow<Model>())
        if (model->Owner().Parent()) nodes.push_back(&model->Owner());
    return nodes;
}

static std::function<void(float)> ShadeSetterOf(const Node& target) {
    return [scene = Ref<LightmappedScene>(target.Find<LightmappedScene>())](float alpha) {
        if (scene) scene->SetAlpha(alpha);
    };
}

// ---------------------------------------------------------------- the animations
Routine CustomizableBuildAnimationLogic::AnimateLogic(AnimationContext context,
                                                      Ref<CustomizableBuildAnimation> animation) {
    const Ref<ClipPlayer> clips = context.target->Find<ClipPlayer>();
    if (!clips) co_return;
    clips->Play(animation->clip);
    co_yield AnimateCurve(context, clips->Length(), animation->lightmapAlphaCurve,
                          ShadeSetterOf(*context.target));
    while (clips && clips->IsPlaying()) co_yield NextStep;
}

Routine CustomizableSelectAnimationLogic::AnimateLogic(AnimationContext context,
                                                       Ref<CustomizableSelectAnimation> animation) {
    const Ref<Node> target = context.target;
    const MovedModels::Shared moved = moved_.Begin(*target, ModelsOf(*target));
    co_yield OnExit([=, this] { moved_.End(moved); });
    const Curve scale = animation->scaleCurve, height = animation->movementYCurve,
                shade = animation->lightmapAlphaCurve;
    const auto setShade = ShadeSetterOf(*target);
    co_yield AnimateCurve(context, animation->duration, {}, [=](float t) {
        for (const auto& [node, position, size, active] : *moved) {
            if (!node) continue;
            node->position = position + Vector3{0, height(t)};
            node->scale = size * scale(t);
        }
        setShade(shade(t));
    });
}

static Routine Grow(AnimationContext context, MovedModels::Shared moved, std::size_t which,
                    float delay, Curve curve) {
    co_yield FiberHelper::Wait(delay);
    if (which >= moved->size() || !(*moved)[which].node) co_return;
    (*moved)[which].node->SetActive((*moved)[which].active);
    co_yield AnimateCurve(context, 0, std::move(curve), [=](float part) {
        constexpr float nothing = 0.001f;
        if (which >= moved->size() || !(*moved)[which].node) return;
        const Vector3 size = (*moved)[which].scale;
        (*moved)[which].node->scale = Vector3{nothing, nothing, nothing} * (1 - part) + size * part;
    });
}

Routine ScaleChildTransformAnimationLogic::AnimateLogic(
    AnimationContext context, Ref<ScaleChildTransformAnimation> animation) {
    const Ref<Node> target = context.target;
    std::vector<Node*> models = ModelsOf(*target);
    std::erase_if(models, [](const Node* node) { return node->Find<ReflectionObject>(); });
    std::ranges::stable_sort(models, {}, &Node::Index);
    const MovedModels::Shared moved = moved_.Begin(*target, models);
    co_yield OnExit([=, this] { moved_.End(moved); });
    for (Node* const model : models) model->SetActive(false);
    const float delay = animation->delayBetweenObjects;
    std::vector<Routine> all;
    for (std::size_t i = 0; i < models.size(); ++i)
        all.push_back(Grow(context, moved, i, float(i) * delay, animation->scaleCurve));
    all.push_back(AnimateCurve(context,
                               animation->scaleCurve.Duration() + delay * float(models.size()),
                               animation->lightmapAlphaCurve, ShadeSetterOf(*target)));
    co_yield FiberHelper::RunParallel(std::move(all));
}
