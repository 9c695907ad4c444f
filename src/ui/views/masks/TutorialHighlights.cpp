/*
 * Draws the silhouettes of all cameras behind a veil into one texture, which the veil then uses as
 * its mask. Each camera's silhouettes are collected into a list of their own, and the lists are
 * drawn together at the end.
 */
#include "TutorialHighlights.h"

#include "TutorialHighlightElement.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/cameras/visible_list.h"
#include "engine/draw/renderer.h"
#include "engine/node/node_tree.h"

#include <algorithm>

TutorialHighlightsRenderPassSettings::Resolution
TutorialHighlightsRenderPassSettings::GetMaskResolution() {
    // On a screen of 1920 × 1080, a part of 0.75 gives 1440 × 810. The minimum of 1 avoids an
    // empty texture.
    const auto part = [](double of) {
        return Resolution{std::max(int(double(screenSize.x) * of), 1),
                          std::max(int(double(screenSize.y) * of), 1)};
    };
    switch (tier) {
        case TierType::Low: return {512, 512};
        case TierType::Normal: return part(0.75);
        case TierType::High: return part(1);
        default: return {1024, 1024};
    }
}

TutorialHighlightsRenderPass::TutorialHighlightsRenderPass() = default;
TutorialHighlightsRenderPass::~TutorialHighlightsRenderPass() = default;

void TutorialHighlightsRenderPass::Draw(const Camera& veil) {
    Renderer* const renderer = Renderer::Current();
    // Without the texture, the veil has no holes.
    if (!renderer || !TutorialHighlightsRenderFeature::RuntimeToggle)
        return highlightsTexture_.reset();
    const auto [width, height] = TutorialHighlightsRenderPassSettings::GetMaskResolution();
    if (!highlightsTexture_ || highlightsTexture_->Width() != width ||
        highlightsTexture_->Height() != height)
        highlightsTexture_ = std::make_unique<Target>(width, height);

    // Positions must be up to date before the silhouettes are collected.
    NodeTree::Current().LayOut();
    std::vector<const DrawList*> lists;
    for (const Camera* const camera : Camera::AllInOrder()) {
        // Cameras come in drawing order, so the rest are in front of the veil.
        if (camera == &veil) break;
        // This camera draws into a texture of its own, not onto the screen.
        if (camera->target) continue;
        if (lists.size() == seen_.size()) seen_.push_back(std::make_unique<VisibleList>());
        // A camera without silhouettes adds no list, so the next one reuses its entry.
        VisibleList& seen = *seen_[lists.size()];
        const Rect& part = camera->part;
        seen.Collect(*camera, 1u << tutorialHighlightsLayer,
                     {part.x * float(width), part.y * float(height), part.width * float(width),
                      part.height * float(height)});
        const DrawList& list = seen.Draw(*renderer);
        if (!list.Runs().empty()) lists.push_back(&list);
    }
    renderer->Draw(lists, *highlightsTexture_);
}
