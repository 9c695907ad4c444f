// The messages between the library for outside ads and its service, at "service:/ads/…".
#pragma once
#include "MedvaneEvent.h"

#include <map>

struct AdsRequest {
    std::string appKey, userId;
    bool consent = false;  // to personalised ads
    bool isInterstitial = false;
    std::string placement, auctionId;  // of the ad to be shown
    std::map<std::string, std::string> metaData, segment;

    void Members(MemberList& m) {
        m("appKey", appKey);
        m("userId", userId);
        m("consent", consent);
        m("isInterstitial", isInterstitial);
        m("placement", placement);
        m("auctionId", auctionId);
        m("metaData", metaData);
        m("segment", segment);
    }
};

struct AdsResponse {
    MedvaneError error;
    MedvaneAd ad;
    std::map<std::string, bool> capped;  // by place; "" is for all other places
    int film = 0;                        // the film's index; wraps around after the last film
    bool staysSilent = false;            // the library doesn't report that the ad has closed
    bool tellsTwice = false;             // the library repeats each event a second later

    void Members(MemberList& m) {
        m("error", error);
        m("ad", ad);
        m("capped", capped);
        m("film", film);
        m("staysSilent", staysSilent);
        m("tellsTwice", tellsTwice);
    }
};
