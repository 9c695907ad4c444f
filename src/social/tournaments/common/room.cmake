game_module(LINKS analytics/events boot/configuration boot/di cloud/accounts cloud/requests economy/items engine/files
                  foundation/collections foundation/fibers foundation/files foundation/text level/next liveops/features
                  persistence/settings
            TESTS cloud/client social/tournaments/common/view)
