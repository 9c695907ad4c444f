// Finds the lists of levels that features register, by their ids.
#pragma once
#include <string>
#include <vector>

struct ILevelProxy;

struct ILevelDatabase {
    virtual ~ILevelDatabase() = default;
    virtual const std::string& Id() const = 0;
    virtual int NumAvailableLevels() const = 0;
    virtual const ILevelProxy& GetProxy(int index) const = 0;
};

struct ILevelDatabaseGetter {
    virtual ~ILevelDatabaseGetter() = default;
    virtual ILevelDatabase& Get(const std::string& levelDatabaseId) const = 0;  // or throws
};

struct ILevelDatabaseRegistry {
    virtual ~ILevelDatabaseRegistry() = default;
    virtual void Register(ILevelDatabase& levelDatabase) = 0;  // ignored if the id is taken
};

class LevelDatabaseGetter : public ILevelDatabaseGetter, public ILevelDatabaseRegistry {
public:
    ILevelDatabase& Get(const std::string& levelDatabaseId) const override;
    void Register(ILevelDatabase& levelDatabase) override;

private:
    ILevelDatabase* Find(const std::string& id) const;
    std::vector<ILevelDatabase*> databases_;
};
