#include "LifecycleBroadcasting.h"

#include "engine/node/node.h"
#include "foundation/collections/contains.h"

#include <algorithm>
#include <map>

namespace {
using Receivers = std::vector<std::shared_ptr<LifecycleBroadcasting::Receiver>>;

// There are many handlers, most of them for a single class. So the handlers that fit a class are
// looked up once and kept, until another handler subscribes.
struct Channel {
    Receivers all;
    std::map<const ComponentClass*, std::shared_ptr<const Receivers>> wanted;

    std::shared_ptr<const Receivers> For(Component& component) {
        auto& known = wanted[&component.Class()];
        if (!known) {
            Receivers fitting;
            for (const auto& receiver : all)
                if (receiver->handler && receiver->cast(component)) fitting.push_back(receiver);
            known = std::make_shared<const Receivers>(std::move(fitting));
        }
        return known;
    }
};
Channel channels[2][lifecycleMomentCount];

Channel& ChannelFor(LifecycleBroadcasting::Path path, LifecycleMoment moment) {
    return channels[int(path)][int(moment)];
}

void NotifyReceiver(const LifecycleBroadcasting::Receiver& receiver, Component& component) {
    if (receiver.handler) receiver.receive(receiver.handler, receiver.cast(component));
}
}  // namespace

std::shared_ptr<LifecycleBroadcasting::Receiver> LifecycleBroadcasting::Subscribe(
    Path path, LifecycleMoment moment, Receiver receiver) {
    Channel& channel = ChannelFor(path, moment);
    std::erase_if(channel.all, [](const auto& known) { return !known->handler; });
    channel.wanted.clear();
    return channel.all.emplace_back(std::make_shared<Receiver>(receiver));
}

void LifecycleBroadcasting::NotifyComponent(LifecycleMoment moment, Component& component) {
    const auto receivers = ChannelFor(Path::Component, moment).For(component);
    for (const auto& receiver : *receivers) NotifyReceiver(*receiver, component);
}

void LifecycleBroadcasting::NotifyNode(LifecycleMoment moment, Node& node) {
    Channel& channel = ChannelFor(Path::Node, moment);
    if (channel.all.empty()) return;
    std::vector<std::pair<Component*, std::shared_ptr<const Receivers>>> wanted;
    for (const auto& component : node.Components())
        wanted.emplace_back(component.get(), channel.For(*component));
    const Receivers all = channel.all;  // those added meanwhile are called next time
    for (const auto& receiver : all)
        for (const auto& [component, receivers] : wanted)
            if (Contains(*receivers, receiver)) NotifyReceiver(*receiver, *component);
}

void LifecycleBroadcasting::ResetEvents() {
    for (auto& path : channels)
        for (Channel& channel : path) channel = {};
}
