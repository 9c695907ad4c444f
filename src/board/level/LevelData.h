// The document of one level. Boards and callers get it read-only, and one serves every attempt.
#pragma once
#include "BoardData.h"
#include "LevelFeatureData.h"

#include <expected>

// The feature records by the id of their class, in the order of the document.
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

    // A single record or value that can't be read makes the whole document useless: the answer is
    // then its place, and what was expected there.
    static std::expected<std::unique_ptr<LevelData>, std::string> Read(std::string_view text);

    LevelSubDatas levelSubDatas;
    BoardData boardData;
    int seed = -1;     // below 0: a fresh one for each board
    std::string name;  // for messages; no part of the document

    template <class T> const T* GetData() const {
        return dynamic_cast<const T*>(levelSubDatas.Find(IdOf(typeid(T))));
    }

    void SetData(std::unique_ptr<LevelFeatureData> data);  // in place of one of its kind
    template <class T> void RemoveData() { levelSubDatas.Remove(IdOf(typeid(T))); }

    // Makes the record when there is none.
    template <class T> T& Edit() {
        if (!GetData<T>()) SetData(std::make_unique<T>());
        return const_cast<T&>(*GetData<T>());
    }

    void Members(MemberList& m);
    void OnMembersRead();  // brings older documents into the present form

private:
    struct OlderForm;

    static std::string_view IdOf(const std::type_info& kind);  // fails for one without an id

    std::unique_ptr<OlderForm> older_;
};
