/*
 * Finds the person in front of the location camera who is farthest from the light, and stores that
 * distance, with the person's radius added, in the shared shadow settings.
 */
#include "CharacterPlacementShadowDistanceCalculator.h"

#include "engine/draw/cameras/camera.h"
#include "engine/node/node.h"
#include "story/cameras/ILocationCamera.h"
#include "story/characters/loading/ICharacterPlacementController.h"

#include <algorithm>

void CharacterPlacementShadowDistanceCalculator::UpdateVellumShadowDistance(Node& light) {
    constexpr float leastDotProduct = 0.2f;  // about 78 degrees from the middle of the picture
    const Camera* const camera = locationCamera_.TryGetCamera();
    if (!camera) return;
    const Vector3 from = light.WorldPosition(), eye = camera->Owner().WorldPosition();
    const Vector3 forward = camera->Owner().WorldRotation()({0, 0, 1});
    float farthest = -1;
    for (const Node* const character : characterPlacementController_.IterateCharacters()) {
        const Vector3 place = character->WorldPosition(), way = place - eye;
        const float length = Length(way);
        // Somebody exactly at the eye has no direction, and dividing by the length would fail.
        // Somebody 1 ahead and 5 aside has a dot product of about 0.196 and is left out.
        if (length <= 0.00001f || Dot(way / length, forward) < leastDotProduct) continue;
        // Height doesn't count: a light 3 above and 4 aside is 4 away.
        const float distance = Length(Vector2{place.x - from.x, place.z - from.z});
        farthest = std::max(farthest, distance + CHARACTER_RADIUS);
    }
    if (farthest > 0) CharacterShadows::distance = farthest;
}
