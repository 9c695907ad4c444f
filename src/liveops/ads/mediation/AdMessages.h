// What the library for outside ads and its service say to each other, at "service:/ads/…".
#pragma once
#include "MedvaneEvent.h"

#include <map>

struct AdsRequest {
    std::string appKey, userId;
    bool consent = false;  // whether ads may be chosen for this player
    bool isInterstitial = false;
    std::string placement, auctionId;  // of what shall be shown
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

struct AdsAnswer {
    MedvaneError error;
    MedvaneAd ad;
    std::map<std::string, bool> capped;  // by place; "" is for all others
    int film = 0;                        // which one, counted on and on
    bool staysSilent = false;            // nobody hears that the ad has closed
    bool tellsTwice = false;             // each event comes again a second later

    void Members(MemberList& m) {
        m("error", error);
        m("ad", ad);
        m("capped", capped);
        m("film", film);
        m("staysSilent", staysSilent);
        m("tellsTwice", tellsTwice);
    }
};
