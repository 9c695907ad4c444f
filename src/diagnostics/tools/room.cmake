game_module(LINKS analytics/events boot/configuration boot/di boot/lifecycle cloud/client cloud/downloads
                  diagnostics/profiling engine/draw engine/files engine/host engine/panels foundation/console
                  foundation/fibers foundation/files foundation/log foundation/text persistence/device
                  story/characters/loading story/locations)
