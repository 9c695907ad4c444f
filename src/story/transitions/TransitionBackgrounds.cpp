#include "TransitionBackgrounds.h"

#include "engine/files/roots.h"
#include "foundation/files/file_directory.h"
#include "foundation/random/random.h"

#include <utility>

void TransitionBackgrounds::LoadBackgrounds() {
    backgrounds_.clear();
    const FileDirectory files(fileRoots.content + "/" + folder);
    for (const FileWrapper& file : files.IterateFiles("*.json")) {
        const std::string name = file.Name().substr(0, file.Name().rfind('.'));
        backgrounds_[name] = std::string(folder) + "/" + name;
    }
}

std::string TransitionBackgrounds::GetBackground(const std::string& id) {
    if (backgrounds_.empty()) LoadBackgrounds();
    if (const auto known = backgrounds_.find(id); known != backgrounds_.end()) return known->second;
    if (randomPool_.empty()) {
        for (const auto& [name, path] : backgrounds_) randomPool_.push_back(path);
        const int count = int(randomPool_.size());
        for (std::string& one : randomPool_)
            std::swap(one, randomPool_[std::size_t(VellumRandom().Range(0, count))]);
    }
    if (randomPool_.empty()) return "";
    std::string next = std::move(randomPool_.back());
    randomPool_.pop_back();
    return next;
}
