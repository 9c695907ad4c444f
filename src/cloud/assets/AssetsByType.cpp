#include "AssetsByType.h"

const std::string& AssetsByType::Find(const std::string& type, const std::string* tag) const {
    for (const LoadAssetInfo& info : assetsInfo_)
        if (info.returnType == type && (!tag || info.tag == *tag)) return info.path;
    throw std::runtime_error("No asset info could be found for return type and tag: " + type +
                             (tag ? " | " + *tag : ""));
}

Node& AssetsByType::GetTemplate(const std::string& path) {
    if (Node* const original = Templates::Current().FindOriginal(path)) return *original;
    throw std::runtime_error("Could not load asset from path: " + path);
}
