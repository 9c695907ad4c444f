game_module(LINKS analytics/events boot/di boot/lifecycle cloud/prerequisites diagnostics/tier economy/attachments
                  economy/purchases economy/visuals engine/canvas engine/host engine/input engine/node
                  foundation/console foundation/events foundation/fibers foundation/flows foundation/records
                  foundation/text level/next liveops/outreach liveops/placements liveops/seasonpass mainflow/dialogs
                  mainflow/settings persistence/settings rewards/core story/episodes/support support support/backups
                  support/dialogs support/pictures support/screen support/talk ui/languages ui/toolkit/input
                  ui/toolkit/labels ui/toolkit/views ui/views/stack)
