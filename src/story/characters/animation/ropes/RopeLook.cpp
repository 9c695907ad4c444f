/*
 * Turns the swinging of all ropes on or off through one static flag, and describes each rope below
 * the root of the node tree in a line.
 */
#include "RopeLook.h"

#include "PhysicsBoneAnimator.h"
#include "engine/node/node_tree.h"
#include "foundation/text/format.h"
#include "story/characters/model/CharacterCustomizationConfiguration.h"

void RopeLook::Switch(bool on) { PhysicsBoneAnimator::swingingEnabled = on; }

std::vector<std::string> RopeLook::Describe() const {
    std::vector<std::string> lines;
    for (const auto* const rope : NodeTree::Current().Root().FindAllBelow<PhysicsBoneAnimator>()) {
        const Node& node = rope->Owner();
        const auto* const sheet = node.FindAbove<CharacterCustomizationConfiguration>();
        // A rope without a character above it gets "-" in place of the guid.
        lines.push_back(Format("rope {0}/{1} {2}", sheet ? sheet->characterGuid : "-", node.name,
                               rope->Points()));
    }
    return lines;
}
