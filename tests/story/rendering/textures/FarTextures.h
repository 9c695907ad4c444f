// Textures from archives. Loading each takes as many frames as the test says.
#pragma once
#include "engine/draw/texture.h"
#include "story/rendering/textures/ITextureLoader.h"

#include <map>

struct FarTextures : ITextureLoader {
    explicit FarTextures(std::initializer_list<const char*> ids) {
        for (const char* const id : ids) textures[id] = std::make_shared<Target>(4, 4);
    }
    Routine LoadTexture(std::string id, EnumeratorResult<SharedTexture> result) override {
        return Fetch(this, std::move(id), result);
    }
    static Routine Fetch(FarTextures* self, std::string id,
                         EnumeratorResult<SharedTexture> result) {
        for (int frames = self->frames[id]; frames > 0; --frames) co_yield NextStep;
        const auto found = self->textures.find(id);
        if (found != self->textures.end()) result.value = found->second;
    }
    Routine LoadDatabase() override { co_return; }

    std::map<std::string, int> frames;
    std::map<std::string, SharedTexture> textures;
};
