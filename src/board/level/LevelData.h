// The contents of one level file. Boards only read it, so all attempts share it.
#pragma once
#include "BoardData.h"
#include "LevelFeatureData.h"

#include <expected>

// The feature records by the id of their class, in the order of the file.
class LevelSubDatas {
public:
    using mapped_type = std::unique_ptr<LevelFeatureData>;

    struct Entry {
        std::string id;
        mapped_type data;
    };

    mapped_type& operator[](const std::string& id);
    const LevelFeatureData* Find(std::string_view id) const;
    void Remove(std::string_view id);
    void clear() { entries_.clear(); }
    auto begin() { return entries_.begin(); }
    auto end() { return entries_.end(); }

private:
    std::vector<Entry> entries_;
};

class LevelData {
public:
    LevelData();
    ~LevelData();

    // Fails if any single record or value can't be read. The error says where it is and what was
    // expected there.
    static std::expected<std::unique_ptr<LevelData>, std::string> Read(std::string_view text);

    LevelSubDatas levelSubDatas;
    BoardData boardData;
    int seed = -1;     // below 0: a new random one for each board
    std::string name;  // for messages; not in the file

    template <class T> const T* GetData() const {
        return dynamic_cast<const T*>(levelSubDatas.Find(IdOf(typeid(T))));
    }

    void SetData(std::unique_ptr<LevelFeatureData> data);  // replaces any other of its class
    template <class T> void RemoveData() { levelSubDatas.Remove(IdOf(typeid(T))); }

    // Adds the record if the level has none.
    template <class T> T& Edit() {
        if (!GetData<T>()) SetData(std::make_unique<T>());
        return const_cast<T&>(*GetData<T>());
    }

    void Members(MemberList& m);
    void OnMembersRead();  // converts older files to the current format

private:
    struct LegacyMembers;

    static std::string_view IdOf(const std::type_info& kind);  // throws if the class has no id

    std::unique_ptr<LegacyMembers> legacyMembers_;
};
