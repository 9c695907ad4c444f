// A fake library for outside ads. It records all calls, and sends the events that the test wants.
#pragma once
#include "foundation/threads/main_thread.h"
#include "liveops/ads/mediation/IMedvaneService.h"
#include "liveops/ads/mediation/MedvaneEvent.h"

#include <set>
#include <utility>

// Calls that change something add a short word to told, in the order they come, so a test can
// compare a whole sequence with one string. Questions aren't logged; their answers come from the
// fields at the end, which the test sets.
struct FakeAdLibrary : IMedvaneService {
    void Listen(std::function<void(const MedvaneEvent&)> given) override {
        listener = std::move(given);
    }
    void SetManualLoadRewardedVideo(bool isManual) override { told += isManual ? "manual " : ""; }
    void SetConsent(bool consent) override { told += consent ? "yes " : "no "; }
    void SetUserId(const std::string& id) override { told += "user=" + id + " "; }
    void SetMetaData(const std::string& key, const std::string& value) override {
        told += key + "=" + value + " ";
    }
    void SetSegment(const std::map<std::string, std::string>& parameters) override {
        // Logs only the first value in the order of the keys, so parameters must not be empty.
        told += "segment=" + parameters.begin()->second + " ";
    }
    void Init(const std::string& appKey) override { told += "init=" + appKey + " "; }
    void OnApplicationPause(bool isPaused) override { told += isPaused ? "paused " : "back "; }

    bool IsRewardedVideoAvailable() const override { return hasVideo; }
    bool IsRewardedVideoPlacementCapped(const std::string& placement) const override {
        return capped.contains(placement);
    }
    void LoadRewardedVideo() override { told += "load "; }
    void ShowRewardedVideo(const std::string& placement) override {
        // Showing uses up the video, so a test sets hasVideo again for the next one.
        // hasInterstitial isn't changed by showing.
        hasVideo = false;
        told += "show=" + placement + " ";
    }
    bool IsInterstitialReady() const override { return hasInterstitial; }
    void LoadInterstitial() override { told += "load-interstitial "; }
    void ShowInterstitial(const std::string& placement) override { told += "show=" + placement; }
    bool CoversGame() const override { return coversGame; }

    // Sends an event, and delivers it as the next frame would.
    void SendEvent(MedvaneEventKind kind, const std::string& auctionId = "") {
        // The same error goes with each event, whatever its kind, so a test can look for its code
        // 7 or its text.
        listener({.kind = kind, .ad = {.auctionId = auctionId}, .error = {7, "no luck"}});
        // Runs what the listener has posted to the main thread. Without it, the effects of the
        // event wouldn't be seen yet.
        MainThread::RunPosted();
    }
    // Empties the record as well, so the next call returns only what came after this one.
    std::string TakeLog() { return std::exchange(told, {}); }

    // Does nothing until Listen replaces it. An empty std::function would throw if an event were
    // sent before that.
    std::function<void(const MedvaneEvent&)> listener = [](const MedvaneEvent&) {};
    std::string told;
    bool hasVideo = false, hasInterstitial = false, coversGame = false;
    std::set<std::string> capped;
};
