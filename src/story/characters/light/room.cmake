game_module(LINKS boot/di cloud/content engine/draw engine/node foundation/fibers foundation/log foundation/records
                  foundation/time foundation/values story/cameras story/characters/loading story/characters/model
                  story/cutscenes)
