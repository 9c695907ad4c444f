// Creates the screens of an episode: home, interior, salon, wardrobe.
#pragma once
#include "EpisodeFlowData.h"

struct IFlow;

struct IEpisodeFlowFactory {
    virtual ~IEpisodeFlowFactory() = default;
    virtual std::string Id() const = 0;
    // The data and the result may be null.
    virtual std::shared_ptr<IFlow> Create(const EpisodeFlowData* flowData) = 0;
    virtual std::unique_ptr<EpisodeFlowData> CreateData() const = 0;
};

// For factories that use one class of data. Other data is passed as null.
template <class Data> struct EpisodeFlowFactory : IEpisodeFlowFactory {
    std::shared_ptr<IFlow> Create(const EpisodeFlowData* flowData) final {
        return CreateFrom(dynamic_cast<const Data*>(flowData));
    }
    std::unique_ptr<EpisodeFlowData> CreateData() const override {
        auto data = std::make_unique<Data>();
        data->id = Id();
        return data;
    }

protected:
    virtual std::shared_ptr<IFlow> CreateFrom(const Data* data) = 0;
};

// Marks the factory of the home screen, to which players return from all others.
struct IHomeEpisodeFlowFactory {
    virtual ~IHomeEpisodeFlowFactory() = default;
};

struct IEpisodeFlowFactoryRegistry {
    virtual ~IEpisodeFlowFactoryRegistry() = default;
    virtual void Register(std::shared_ptr<IEpisodeFlowFactory> factory) = 0;  // one for each id
    virtual IEpisodeFlowFactory* TryGetFactory(std::string_view id) const = 0;
    virtual const std::vector<std::shared_ptr<IEpisodeFlowFactory>>& Factories() const = 0;
};
