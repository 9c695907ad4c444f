game_module(LINKS boot/di cloud/content diagnostics/tier engine/draw engine/models engine/node foundation/console foundation/events foundation/fibers
                  foundation/log foundation/time foundation/values story/cameras story/characters/loading
                  story/characters/model story/cutscenes story/rendering/looks)
