// Everything that was chosen before an attempt, stored by type: AddBoostersData, AddMovesData.
#pragma once
#include "boot/di/TypeId.h"

#include <memory>
#include <vector>

class PreAttemptData {
public:
    // Does nothing if there is already data of this type.
    template <class T> void AddData(T data) {
        if (!TryGetData<T>())
            all_.push_back({TypeId::Of<T>(), std::make_shared<T>(std::move(data))});
    }
    template <class T> const T* TryGetData() const {
        for (const auto& [type, data] : all_)
            if (type == TypeId::Of<T>()) return static_cast<const T*>(data.get());
        return nullptr;
    }
    // Returns data that can be changed, and creates it if there is none.
    template <class T> T& GetData() {
        AddData(T());
        return const_cast<T&>(*TryGetData<T>());
    }

private:
    struct Entry {
        TypeId type;
        std::shared_ptr<void> data;
    };
    std::vector<Entry> all_;
};
