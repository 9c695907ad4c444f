game_module(LINKS analytics/events boot/configuration boot/di boot/lifecycle engine/host engine/panels engine/web foundation/console
                  foundation/fibers foundation/log foundation/records foundation/threads liveops/ads liveops/ads/simulated liveops/privacy/messaging
                  ui/languages ui/views/stack
            TESTS service/web)
