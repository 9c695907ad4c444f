// For developers: keeps textures by name, so that they can be inspected while the game runs.
#pragma once
#include "engine/node/component.h"

#include <map>
#include <memory>
#include <string>

class Texture;

class TexturesDebug : public Component {
public:
    std::map<std::string, std::shared_ptr<const Texture>> Textures;

    void StashDebugTexture(std::shared_ptr<const Texture> texture, const std::string& name) {
        if (texture) Textures[name] = std::move(texture);
    }
};
