/*
 * At the end of each frame, multiplies the first alpha of each particle system by that of the
 * nearest group.
 */
#include "ParticlesFader.h"

#include "engine/canvas/groups.h"

#include <utility>

void ParticlesFader::FindParticles() {
    for (Particles* const found : Owner().FindAllBelow<Particles>()) {
        // Keeps the first tint, because multiplying the current one each frame would fade it
        // further and further.
        particles_.push_back({found, found->tint});
        // Otherwise the groups would fade the particles a second time.
        found->fadesWithGroups = false;
    }
}

void ParticlesFader::OnEndOfFrame() {
    const CanvasGroup* const group = Owner().FindAbove<CanvasGroup>();
    if (!group) return;
    // Comes after the check for a group, so particles are collected in the first frame that has
    // one.
    if (!std::exchange(hasLooked_, true)) FindParticles();
    // A group that is drawn as one picture already fades its particles.
    const float alpha = group->asOnePicture ? 1 : group->alpha;
    for (const ParticleSystemReference& one : particles_)
        if (one.particles)
            one.particles->tint = one.initialColor.WithAlpha(one.initialColor.a * alpha);
}
