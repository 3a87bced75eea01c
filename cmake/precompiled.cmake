# Reading headers is most of what the compiler does, so each height of the app has those precompiled that nearly all of
# its files include. A file still includes what it needs itself.
set(standard_headers precompiled.h)
set(core_headers ${standard_headers} core/behaviour_v2.h core/modelizer.h engine/canvas/groups.h engine/canvas/layout.h
    engine/drawing/picture.h engine/scene/pointer.h engine/scene/setting.h engine/scene/stage.h engine/text/text.h
    engine/sound/audio_clip.h)
set(widget_headers ${core_headers} core/builders/laizy_component.h core/builders/list_builder.h core/i18n/babel.h
    navigation/route.h)
set(test_headers ${widget_headers} testing/test_app.h)

foreach(set standard core widget test)
  list(TRANSFORM ${set}_headers PREPEND ${PROJECT_SOURCE_DIR}/src/)
endforeach()

# ENGINE_FLAGS can optimize the engine and the core where nothing else is: tests spend much of their time there, and they
# are little to compile. Boost, which is much, stays out of it.
set(engine_headers ${standard_headers})

file(CONFIGURE OUTPUT empty.cpp CONTENT "")
foreach(set engine standard core widget)
  add_library(${set}-headers OBJECT ${PROJECT_BINARY_DIR}/empty.cpp)
  target_include_directories(${set}-headers PRIVATE ${PROJECT_SOURCE_DIR}/src)
  target_precompile_headers(${set}-headers PRIVATE ${${set}_headers})
endforeach()
target_compile_options(engine-headers PRIVATE ${ENGINE_FLAGS})

function(use_precompiled_headers target path)
  if(path STREQUAL "engine/websocket")
    target_precompile_headers(${target} REUSE_FROM standard-headers)
  elseif(path MATCHES "^(engine|core)(/|$)")
    target_compile_options(${target} PRIVATE ${ENGINE_FLAGS})
    target_precompile_headers(${target} REUSE_FROM engine-headers)
  elseif(path MATCHES "^(net|navigation|ui|junior)(/|$)")
    target_precompile_headers(${target} REUSE_FROM core-headers)
  else()
    target_precompile_headers(${target} REUSE_FROM widget-headers)
  endif()
endfunction()
