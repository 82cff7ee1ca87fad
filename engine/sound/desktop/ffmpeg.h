#pragma once
extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
#include <libavutil/time.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

namespace engine {

/// The functions of FFmpeg that are in use. It brings more than a hundred libraries along, so it isn't linked, but
/// loaded when it is first needed.
class Ffmpeg {
    Ffmpeg() = default;
    friend const Ffmpeg& Av();
    static void* Find(const char* function);

public:
#define CALL(name) decltype(&::name) name = reinterpret_cast<decltype(&::name)>(Find(#name))
    CALL(av_channel_layout_compare);
    CALL(av_channel_layout_copy);
    CALL(av_channel_layout_default);
    CALL(av_channel_layout_uninit);
    CALL(av_dict_free);
    CALL(av_dict_get);
    CALL(av_dict_set);
    CALL(av_dict_set_int);
    CALL(av_find_best_stream);
    CALL(av_find_input_format);
    CALL(av_frame_alloc);
    CALL(av_frame_free);
    CALL(av_frame_get_buffer);
    CALL(av_frame_get_side_data);
    CALL(av_frame_make_writable);
    CALL(av_freep);
    CALL(av_gettime_relative);
    CALL(av_interleaved_write_frame);
    CALL(av_log_set_level);
    CALL(av_malloc);
    CALL(av_opt_get);
    CALL(av_opt_set);
    CALL(av_packet_alloc);
    CALL(av_packet_free);
    CALL(av_packet_rescale_ts);
    CALL(av_packet_unref);
    CALL(av_read_frame);
    CALL(av_stream_get_side_data);
    CALL(av_strerror);
    CALL(av_write_trailer);
    CALL(avcodec_alloc_context3);
    CALL(avcodec_find_decoder);
    CALL(avcodec_find_encoder_by_name);
    CALL(avcodec_flush_buffers);
    CALL(avcodec_free_context);
    CALL(avcodec_open2);
    CALL(avcodec_parameters_copy);
    CALL(avcodec_parameters_from_context);
    CALL(avcodec_parameters_to_context);
    CALL(avcodec_receive_frame);
    CALL(avcodec_receive_packet);
    CALL(avcodec_send_frame);
    CALL(avcodec_send_packet);
    CALL(avformat_alloc_context);
    CALL(avformat_alloc_output_context2);
    CALL(avformat_close_input);
    CALL(avformat_find_stream_info);
    CALL(avformat_free_context);
    CALL(avformat_new_stream);
    CALL(avformat_open_input);
    CALL(avformat_seek_file);
    CALL(avformat_write_header);
    CALL(avio_alloc_context);
    CALL(avio_closep);
    CALL(avio_context_free);
    CALL(avio_open);
    CALL(swr_alloc_set_opts2);
    CALL(swr_convert);
    CALL(swr_free);
    CALL(swr_get_out_samples);
    CALL(swr_init);
    CALL(sws_freeContext);
    CALL(sws_getCachedContext);
    CALL(sws_getCoefficients);
    CALL(sws_scale);
    CALL(sws_setColorspaceDetails);
#undef CALL
};

const Ffmpeg& Av();

}
