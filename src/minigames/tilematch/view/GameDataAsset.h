// The templates, pictures and sounds of a level's scene, by name.
#pragma once
#include <map>
#include <stdexcept>
#include <string>
#include <variant>

class Node;
struct MusicAsset;
struct Picture;
struct SoundEffectAsset;

namespace tiles {
class GameDataAsset {
public:
    using Stored =
        std::variant<const Node*, const Picture*, const SoundEffectAsset*, const MusicAsset*>;

    // Templates, pictures, sounds and music share one set of names, so a picture can't have the
    // name of a sound. Adding a name again throws and leaves the first object in place.
    void PushObject(const std::string& name, Stored object) {
        if (!typeToObject_.emplace(name, object).second)
            throw std::runtime_error(name + " has already existed!!!");
    }
    template <class T> const T* GetAssetData(const std::string& name) const {
        const auto found = typeToObject_.find(name);
        if (found == typeToObject_.end())
            throw std::runtime_error("Data assets does not contain: " + name);
        // T has to be the kind that was stored: asking for a Picture under the name of a Node
        // throws too, as std::get doesn't convert.
        return std::get<const T*>(found->second);
    }

private:
    std::map<std::string, Stored> typeToObject_;
};
}  // namespace tiles
