// Reads all records of one type from a manifest. Throws a TemplateError if one of them is broken.
#pragma once
#include "ContentRecords.h"
#include "engine/assets/asset_loader.h"
#include "engine/node/templates.h"

#include <vector>

inline std::vector<const void*> AllRecordsIn(const IAssetBundle& manifest,
                                             const std::string& folder, const DataType& type) {
    std::vector<const void*> all;
    for (const std::string& path : manifest.FindAssets(folder))
        if (const void* const record = Templates::Current().FindData(path, type))
            all.push_back(record);
    return all;
}

template <class T> std::vector<const T*> AllRecordsIn(const IAssetBundle& manifest) {
    std::vector<const T*> all;
    for (const void* const one : AllRecordsIn(manifest, T::folder, DataType::Of<T>()))
        all.push_back(static_cast<const T*>(one));
    return all;
}
