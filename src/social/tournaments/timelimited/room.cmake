game_module(LINKS analytics/events boot/configuration boot/di cloud/accounts cloud/profiles cloud/requests economy/grants
                  foundation/fibers foundation/random foundation/text liveops/features persistence/device persistence/settings
                  social/tournaments/common
            TESTS cloud/client cloud/profiles)
