#include "scene_object_animation.h"

#include "engine/node/component_classes.h"

void SceneObjectAnimator::Members(MemberList& m) {
    m("target", target_);
    m("animation", animation);
}

void SceneObjectAnimator::OnMembersRead() {
    if (!animation) animation = Owner().Find<SceneObjectAnimation>();
}
